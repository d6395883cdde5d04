import { expect, test } from 'vitest';

import { dictionary, levelOfKanji } from '../../content/dictionary';
import { withoutReadings } from '../../content/text-tables';
import { examplesOf } from './examples';
import { areReadingsSure } from './sure-readings';

test.each([
  ['長[なが]い間[あいだ]、駅[えき]で待[ま]ちました。', true],
  ['長[なが]い間[ま]、駅[えき]で待[ま]ちました。', false],
  ['今日[きょう]、車[しゃ]で迎[むか]えに行[い]きます。', false],
  ['学校[がっこう]へ行[い]ってみます。', true],
  ['学校[がっこう]へ行[おこな]ってみます。', false],
  ['彼[かれ]に金[きん]を貸[か]しました。', false],
  ['市場[いちば]が大[おお]きいです。', false],
  ['先生[せんせい]に𠮟[しか]られました。', false],
])('the readings of %s are sure: %s', async (text, isSure) => {
  expect(await areReadingsSure(text)).toBe(isSure);
});

async function sentencesWith(name: string) {
  const { words } = await dictionary();
  const word = words.find(({ writing }) => writing === name);
  if (!word) throw new Error(`No word is written ${name}`);
  return { word, sentences: await examplesOf(word) };
}

test('a word that we teach comes in sentences of ours, first in its own', async () => {
  const { word, sentences } = await sentencesWith('会議');
  expect(sentences[0]?.japanese).toBe(word.taught?.example.japanese);
  expect(sentences.length).toBeGreaterThan(2);
  expect(sentences.every(({ id }) => id)).toBe(true);
});

test.each(['開く', '休み', '平和', '病院'])('%s is what its sentences show', async (name) => {
  const { kanji } = await dictionary();
  const { word, sentences } = await sentencesWith(name);
  const [, ...others] = sentences.map(({ japanese }) => withoutReadings(japanese));
  const hard = Array.from(others.join('')).filter(
    (one) => kanji.has(one) && !name.includes(one) && levelOfKanji(kanji.get(one)) < word.level,
  );
  expect(hard).toEqual([]);
  expect(others.filter((text) => /開け|休みま/.test(text))).toEqual([]);
});
