import { expect, test } from 'vitest';

import { readLessonDetail } from '../data/lesson-detail';
import { learnedIn } from './learned';

const words = (...japanese: readonly string[]) => ({
  type: 'vocabulary_list',
  items: japanese.map((one) => ({ japanese: one, translation: '?' })),
});
const chart = { type: 'kana_chart', chars: ['か', 'き'] };

test.each([
  ['words, each once', [chart, words('はな', 'はし'), words('はな', 'ふね')], 'はな はし ふね'],
  ['characters where it has no words', [{ type: 'audio' }, chart], 'か き'],
  [
    'no more than ten',
    [words(...Array.from('一二三四五六七八九十百千'))],
    '一 二 三 四 五 六 七 八 九 十',
  ],
  ['nothing', [{ type: 'audio' }], ''],
])('a lesson has taught %s', (_, content, learned) => {
  const texts = learnedIn(readLessonDetail({ content })).map(({ text }) => text);
  expect(texts.join(' ')).toBe(learned);
});
