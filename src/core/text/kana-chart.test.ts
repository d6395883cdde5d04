import { expect, test } from 'vitest';

import { kanaChart, kanaPlaces } from './kana-chart';

test.each([
  ['hiragana', 'basic', ['や　ゆ　よ', 'わ　ん　を']],
  ['katakana', 'basic', ['ヤ　ユ　ヨ', 'ワ　ン　ヲ']],
  ['katakana', 'dakuten', ['ダヂヅデド', 'パピプペポ']],
] as const)('%s, %s: each kana stands below its vowel', (script, category, expected) => {
  const rows: string[][] = [];
  for (const { kana, at } of kanaChart(script, category)) {
    (rows[at[0]] ??= Array.from('　　　　　'))[at[1]] = kana;
  }
  expect(rows.map((row) => row.join(''))).toEqual(expect.arrayContaining([...expected]));
});

test('every single kana has a place of its own', () => {
  const places = [...kanaPlaces().values()];
  const taken = places.map(({ script, category, at }) => `${script} ${category} ${at}`);
  expect(new Set(taken).size).toBe(2 * (46 + 25));
});
