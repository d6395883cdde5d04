import type { CardKind } from '../../models/sync';
import type { JsonObject } from '../../records/json/values';
import { cardKinds } from './card-kinds';

/** What makes a card that card, among all of a learner. */
export interface CardIdentity {
  readonly kind: CardKind;
  readonly wordId?: number | null;
  readonly direction?: string | null;
  readonly kana?: string | null;
  readonly grammarPointId?: number | null;
}

/** The name of a card within its kind: 123:jp_to_en, あ or 42. */
export const cardEntityKey = (card: CardIdentity): string =>
  fieldsOf(card.kind)
    .map((field) => {
      const value = card[field] ?? null;
      if (value === null) throw new TypeError(`${field}: Must not be null`);
      return String(value);
    })
    .join(':');

/** The identity as reviews send it. */
export const cardIdentityJson = (card: CardIdentity): JsonObject =>
  Object.fromEntries(fieldsOf(card.kind).map((field) => [field, card[field]]));

/** Throws a `FormatError` that names the first field that does not read. */
export function readCardIdentity(data: JsonObject, kind: CardKind) {
  const values: Partial<Omit<CardIdentity, 'kind'>> = Object.fromEntries(
    fieldsOf(kind).map((field) => [field, cardKinds[kind].identity[field]?.(data[field], field)]),
  );
  const none = { wordId: null, direction: null, kana: null, grammarPointId: null };
  return { kind, ...none, ...values };
}

const fieldsOf = (kind: CardKind) =>
  Object.keys(cardKinds[kind].identity) as (keyof Omit<CardIdentity, 'kind'>)[];
