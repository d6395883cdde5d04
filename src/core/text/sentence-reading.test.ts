import { expect, test } from 'vitest';

import { sentenceSegments } from './sentence-reading';

test.each([
  [
    '庭に犬がいます。猫は？',
    'にわにいぬがいます。ねこは？',
    '庭(にわ)に犬(いぬ)がいます。猫(ねこ)は？',
  ],
  ['「半」は…。', '「はん」は…。', '「半(はん)」は…。'],
  ['ケンさん、7時です！', 'ケンさん、7じです！', 'ケンさん、7時(じ)です！'],
  ['毎日', 'まいにち', '毎日(まいにち)'],
  ['犬。', 'いぬ', null],
  ['犬。猫', 'いぬ、ねこ', null],
])('%s read %s', (text, reading, expected) => {
  const segments = sentenceSegments(text, reading);
  const written = segments?.map((one) => (one.reading ? `${one.text}(${one.reading})` : one.text));
  expect(written?.join('') ?? null).toBe(expected);
});
