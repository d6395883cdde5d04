import { expect, test } from 'vitest';

import { romajiOf } from '../../src/core/text/romaji-of';
import { words } from './words';

test.each([
  ['がっこう', 'gakkou'],
  ['ざっし', 'zasshi'],
  ['つづく', 'tsuzuku'],
  ['マッチ', 'matchi'],
  ['コーヒー', 'koohii'],
  ['パーティー', 'paatii'],
  ['きんようび', "kin'youbi"],
  ['こんにちは', 'konnichiwa'],
  ['ではありません', 'dewaarimasen'],
  ['はは', 'haha'],
  ['てはい', 'tehai'],
])('%s is read %s', (kana, romaji) => {
  expect(romajiOf(kana)).toBe(romaji);
});

test('every word can be read in romaji', () => {
  const unread = words.filter(({ kana }) => !/^～?[a-z']+～?$/.test(romajiOf(kana)));
  expect(unread.map(({ kana }) => kana)).toEqual([]);
});
