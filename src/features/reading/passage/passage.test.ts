import { expect, test } from 'vitest';

import { readPassageSummaries } from '../data/passage';
import { effectiveDisplayMode, romajiLineOf } from './passage-words';

test('romaji has blanks between words, and none before marks', () => {
  const token = (text: string, romaji: string | null) => ({ text, romaji, reading: null });
  const line = [
    token('「', null),
    token('私', 'watashi'),
    token('は', 'wa'),
    token('、', ','),
    token('学生', 'gakusei'),
    token('。', '.'),
  ];
  expect(romajiLineOf(line)).toBe('watashi wa, gakusei.');
});

test.each([
  ['furigana', 'n5', 'furigana'],
  ['furigana', 'n3', 'kanji'],
  ['romaji', 'n1', 'romaji'],
] as const)('%s in a text of level %s is shown as %s', (chosen, level, shown) => {
  expect(effectiveDisplayMode(chosen, level)).toBe(shown);
});

test.each([
  ['daily-life', 'dailyLife'],
  ['daily_life', 'unknown'],
])('a text about %s is of the genre %s', (given, genre) => {
  expect(readPassageSummaries([{ genre: given }])).toMatchObject([{ genre }]);
});
