import { itemsIn, rowsOf } from './text-tables';

/**
 * The kanji of a level, as lines of text like the words: kanji | strokes | on readings | kun readings,
 * with a point before the kana written after the kanji | English | Indonesian.
 */
export interface Kanji {
  readonly kanji: string;
  readonly strokes: number;
  readonly onReadings: readonly string[];
  readonly kunReadings: readonly string[];
  readonly meanings: { readonly en: readonly string[]; readonly id: readonly string[] };
}

const kanjiIn = (file: string): readonly Kanji[] =>
  rowsOf(file).map(([kanji = '', strokes, onReadings, kunReadings, en, id]) => ({
    kanji,
    strokes: Number(strokes),
    onReadings: itemsIn(onReadings),
    kunReadings: itemsIn(kunReadings),
    meanings: { en: itemsIn(en), id: itemsIn(id) },
  }));

/** Of level N5. */
export const allKanji = kanjiIn('n5/kanji.txt');
export const kanjiOfN4 = kanjiIn('n4/kanji.txt');

export const kanjiByName: ReadonlyMap<string, Kanji> = new Map(
  [...allKanji, ...kanjiOfN4].map((one) => [one.kanji, one]),
);
