import { listed, rowsOf } from './text-tables';

/**
 * The kanji of level N5, as lines of text like the words: kanji | strokes | on readings | kun readings,
 * with a point before the kana written after the kanji | English | Indonesian.
 */
export interface Kanji {
  readonly kanji: string;
  readonly strokes: number;
  readonly onReadings: readonly string[];
  readonly kunReadings: readonly string[];
  readonly meanings: { readonly en: readonly string[]; readonly id: readonly string[] };
}

export const allKanji: readonly Kanji[] = rowsOf('kanji.txt').map(
  ([kanji = '', strokes, onReadings, kunReadings, en, id]) => ({
    kanji,
    strokes: Number(strokes),
    onReadings: listed(onReadings),
    kunReadings: listed(kunReadings),
    meanings: { en: listed(en), id: listed(id) },
  }),
);

export const kanjiByName: ReadonlyMap<string, Kanji> = new Map(
  allKanji.map((one) => [one.kanji, one]),
);
