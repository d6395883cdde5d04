import type { KanaCategory, KanaScript } from '../models/learn';
import { kanaTable, type KanaEntry } from './kana-table';
import { once } from './once';

export interface PlacedKana extends KanaEntry {
  /** Both counted from 0. The vowels are a, i, u, e, o. */
  readonly at: readonly [row: number, vowel: number];
}

/** Rows that leave places free, and the vowels at which their kana stand. */
const gaps: { readonly [row: string]: readonly number[] } = {
  や行: [0, 2, 4],
  ヤ行: [0, 2, 4],
  わ行: [0, 4, 2], // ん, which has no vowel, stands between わ and を
  ワ行: [0, 4, 2],
};

/** Kana row by row, in the order in which the rows come up. */
export const kanaRows = (
  entries: readonly KanaEntry[],
): readonly (readonly [name: string, row: readonly KanaEntry[]])[] =>
  Array.from(new Set(entries.map(({ row }) => row)), (name) => [
    name,
    entries.filter(({ row }) => row === name),
  ]);

/** The kana in their places, as on the chart in every classroom. */
export function kanaChart(script: KanaScript, category: KanaCategory): readonly PlacedKana[] {
  const entries = kanaTable().filter((one) => one.script === script && one.category === category);
  return kanaRows(entries).flatMap(([name, row], index) =>
    row.map((entry, place) => ({ ...entry, at: [index, gaps[name]?.[place] ?? place] as const })),
  );
}

/** Every single kana, with its place among those of its script and category. */
export const kanaPlaces = once(
  (): ReadonlyMap<string, PlacedKana> =>
    new Map(
      (['hiragana', 'katakana'] as const)
        .flatMap((script) => [...kanaChart(script, 'basic'), ...kanaChart(script, 'dakuten')])
        .map((entry) => [entry.kana, entry]),
    ),
);
