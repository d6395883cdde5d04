import { cardKinds, type CardIdentity, type CardKind } from '../../models/card-kinds';
import { requireInt, requireText } from '../../records/json/required';
import type { JsonObject } from '../../records/json/values';
import type { CardRow } from '../tables/schema';

/** The name of a card within its kind: 123:jp_to_en, あ or 42. */
export function cardEntityKey(card: CardIdentity): string {
  const values: { readonly [field: string]: string | number } = card;
  const texts = partsOf(card.kind).map(([field]) => {
    const value = values[field] ?? null;
    if (value === null) throw new TypeError(`${field}: Must not be null`);
    return String(value);
  });
  return texts.join(':');
}

/** The identity as reviews send it. */
export function cardIdentityJson({ kind, entityKey }: Pick<CardRow, 'kind' | 'entityKey'>) {
  const texts = entityKey.split(':');
  const values = partsOf(kind).map(([field, Type], at) => [field, Type(texts[at])]);
  return Object.fromEntries(values) as JsonObject;
}

/** Throws a `FormatError` that names the first field that does not read. */
export function readCardIdentity(data: JsonObject, kind: CardKind): CardIdentity {
  const values = partsOf(kind).map(([field, Type]) => {
    const read = Type === Number ? requireInt : requireText;
    return [field, read(data[field], field)];
  });
  return { kind, ...Object.fromEntries(values) } as CardIdentity;
}

const partsOf = (kind: CardKind) => Object.entries(cardKinds[kind].identity);
