import { CardKind, cardKinds, type CardIdentity } from '../../../core/models/card-kinds';
import type { JlptLevel } from '../../../core/models/jlpt-level';
import { mapOrEmpty, trimmedOrNull, type JsonObject } from '../../../core/records/json/values';
import { readGrammarCard } from './grammar-card';
import { readKanaCard } from './kana-card';
import { readWordCard } from './word-card';

/** What the content of any kind of card has. */
type AnyContent<Kind extends CardKind> = CardIdentity<Kind> & {
  /** The word, kana or title that the card is about. */
  readonly headline: string;
  /** Null for a card that belongs to no level. */
  readonly level: JlptLevel | null;
  /** As the server would send it, so that one reader does for both. */
  readonly json: JsonObject;
};

/** A word has its kana as well: it comes before them. */
const readers = {
  grammar: readGrammarCard,
  word: readWordCard,
  kana: readKanaCard,
} satisfies { readonly [Kind in CardKind]: (value: unknown) => AnyContent<Kind> | null };

/** What a card shows. Its schedule is in the card store, under the same key. */
export type CardContent = NonNullable<ReturnType<(typeof readers)[CardKind]>>;

/** Null for what shows no card; a damaged detail only costs that detail. */
export function readCardContent(value: unknown): CardContent | null {
  const json = mapOrEmpty(value);
  const kind = CardKind.fromWire(trimmedOrNull(json.cardType)) ?? kindByField(json);
  return kind ? readers[kind](json) : null;
}

export const cardContentJson = (content: CardContent): JsonObject => ({
  cardType: content.kind,
  ...content.json,
});

/** By what only such a card has, where the server does not name the kind. */
function kindByField(json: JsonObject): CardKind | undefined {
  const kinds = Object.keys(readers) as readonly CardKind[];
  return kinds.find((kind) => {
    const [field = ''] = Object.keys(cardKinds[kind].identity);
    return field in json;
  });
}
