import { expect, test } from 'vitest';

import { spokenWords } from './spoken-words';

test('then, では, sounds like the particles, and 飲んだ is one word', () => {
  const sounds = spokenWords('では、お茶[ちゃ]を飲[の]んだ。').map(({ sound }) => sound);
  expect(sounds).toEqual(['でわ', '、', 'おちゃ', 'お', 'のんだ', '。']);
});

test('a word keeps its ending, and particles sound as they are said', () => {
  const text = '二十[にじゅっ]キロの荷物[にもつ]を持[も]っていました。こんにちは！';
  expect(spokenWords(text).map(({ text: one, sound }) => `${one} ${sound}`)).toEqual([
    '二十キロ にじゅっキロ',
    'の の',
    '荷物 にもつ',
    'を お',
    '持って もって',
    'いました いました',
    '。 。',
    'こんにちは こんにちわ',
    '！ ！',
  ]);
});
