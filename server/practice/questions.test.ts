/*
 * Holds the makers of questions to their promise that one choice is right and no other could be,
 * by running them over whole word lists and the kana table. Some tests look one step earlier, at
 * the wrong readings before a question is made of them, or at the rule for words that are alike.
 * Choices of words and kana are drawn by chance, so a clash may show in one run and not in the
 * next.
 */
import { expect, test } from 'vitest';

import { containsKanji } from '../../src/core/text/kana';
import { kanaTable } from '../../src/core/text/kana-table';
import { normalizeAnswer } from '../../src/core/text/word-answer';
import { dictionary, type DictionaryWord } from '../content/dictionary';
import { allWords, words } from '../content/words';
import { isAlike, likeFirst } from './alike-words';
import { wordsByLevel } from './drill-words';
import { kanaChoices, readingChoices, wordChoices, type Choices } from './questions';
import { misreadingsOf, wrongReadingsOf } from './wrong-readings';

/**
 * Splits by place and not by value, so that a wrong choice equal to the right one stays among the
 * wrong and is caught.
 */
function rightAndWrong<T>({ choices, correctIndex }: Choices<T>) {
  expect(choices).toHaveLength(4);
  return { right: choices[correctIndex], wrong: choices.filter((_, at) => at !== correctIndex) };
}

test('no other word of a question is written, read or translated alike', () => {
  for (const word of words) {
    const { right, wrong } = rightAndWrong(wordChoices(word));
    expect(right).toBe(word);
    expect(new Set([right, ...wrong].map((one) => one?.meanings.id.join())).size).toBe(4);
    const faces = ({ writing, kana, meanings }: typeof word) => [
      writing,
      kana,
      ...meanings.en,
      ...meanings.id,
    ];
    expect(wrong.flatMap(faces).filter((face) => faces(word).includes(face))).toEqual([]);
  }
});

/** What the dictionary says first of a word. */
const firstGlossesOf = (entry: string): readonly string[] =>
  entry
    .replace(/\{2\}.*/, '')
    .replace(/\[.*?\]|\(.*?\)|\{1\}/g, '')
    .split(';')
    .slice(0, 2)
    .map((gloss) => gloss.trim().replace(/^to /, ''))
    .filter((gloss) => gloss !== '');

/** Only their English is alike: one returns a book, and returns home. */
const toldApart = new Set(
  (
    '人/男 返す/帰る 差す/磨く 取る/持つ 撮る/持つ 暖かい/暑い 夕方/夜 後/後ろ ' +
    '約束/予定 失敗/故障 開く/空く 運転/運動 具合/都合 経済/用 社会/世界'
  ).split(' '),
);

test('words that the dictionary translates alike do not meet in a question', async () => {
  const { byId } = await dictionary();
  // An entry such as "to return (a thing); to give back; to restore" leaves "return" and "give
  // back". A word without an entry has no glosses and so meets no other.
  const glosses = new Map(
    allWords.map((word) => [word, firstGlossesOf(byId.get(word.id)?.entry ?? '')]),
  );
  // Looks at each pair once, the earlier word first, so a pair in toldApart must stand in that
  // same order.
  const meet = allWords.flatMap((word, at) =>
    allWords
      .slice(at + 1)
      .filter(({ level, wordClass }) => level === word.level && wordClass === word.wordClass)
      .filter((other) => glosses.get(other)?.some((gloss) => glosses.get(word)?.includes(gloss)))
      .filter((other) => !isAlike(word, other))
      .map((other) => `${word.writing}/${other.writing}`),
  );
  expect(meet.filter((pair) => !toldApart.has(pair))).toEqual([]);
});

test('a reading is right for no other word that is written alike', () => {
  const readings = (writing: string) =>
    words.filter((one) => one.writing === writing).map(({ kana }) => kana);
  for (const word of words) {
    const { right, wrong } = rightAndWrong(readingChoices(word));
    expect(right).toBe(word.kana);
    expect(readings(word.writing).filter((kana) => wrong.includes(kana))).toEqual([]);
  }
});

const withKanji = allWords.filter(({ writing }) => containsKanji(writing));

test('a wrong reading has the kana of its word, and sounds like no other choice', () => {
  for (const word of withKanji) {
    const { wrong } = rightAndWrong(readingChoices(word));
    // A run of kanji may be read as anything, but the kana around it must stay: 食べる becomes
    // ^.+べる$, which たべる fits.
    const shape = new RegExp(`^${word.writing.replace(/[々\p{Script=Han}]+/gu, '.+')}$`);
    expect(wrong.filter((kana) => !shape.test(kana))).toEqual([]);
    // The sizes agree only if the right readings and the three wrong ones all differ once
    // normalized.
    expect(new Set([...word.readings, ...wrong].map(normalizeAnswer)).size).toBe(
      word.readings.length + 3,
    );
  }
});

test('no wrong reading is one that the dictionary has for the word', async () => {
  const { words: listed } = await dictionary();
  const isPiece = ({ entry }: DictionaryWord) => /prefix|suffix|counter/.test(entry);
  for (const word of withKanji) {
    const alsoWritten = listed.filter(({ writing }) => writing === word.writing);
    const right = alsoWritten.flatMap((one) => (one.taught ? one.readings : []));
    // Right readings are otherwise dropped by readingAmong, which is not called here, so the test
    // takes them out itself.
    const wrong = wrongReadingsOf(word, likeFirst(word)).filter((kana) => !right.includes(kana));
    const known = alsoWritten.filter((one) => !isPiece(one)).map(({ kana }) => kana);
    expect(wrong.filter((kana) => known.includes(kana))).toEqual([]);
  }
});

test('no wrong reading is rude, at any level', async () => {
  const rude = /^(えた|くそ|くず|げす|けつ|ごうかん|ちくび|ばか|ぼけ|まら|うんこ)$|ちんこ|びっこ/;
  const asked = Array.from((await wordsByLevel()).values())
    .flat()
    .filter(({ writing }) => containsKanji(writing));
  // Takes in every mistake that the function gives for a word, not just the three that a question
  // would show.
  const wrong = asked.flatMap((word) => wrongReadingsOf(word, asked.slice(0, 500)));
  expect(wrong.filter((kana) => rude.test(kana))).toEqual([]);
});

test.each([
  ['がっこう', ['がこう', 'がっこ', 'かっこう']],
  ['きて', ['きって', 'ぎて', 'きで']],
  ['ここ', ['ここう', 'こっこ']],
  ['おおきい', ['おきい']],
])('learners may read %s as %j', (kana, mistakes) => {
  // Other mistakes may come as well. がっこう loses its small っ, its long vowel or the voicing of its
  // first kana.
  expect(misreadingsOf(kana)).toEqual(expect.arrayContaining(mistakes));
});

test('no two kana of a question can be typed alike', () => {
  for (const entry of kanaTable()) {
    const { right, wrong } = rightAndWrong(kanaChoices(entry));
    expect(right).toBe(entry);
    // A wrong kana counts with all its spellings, since a learner might type any of them.
    const romaji = wrong.flatMap((one) => [one.romaji, ...one.alternatives]);
    expect([entry.romaji, ...entry.alternatives].filter((one) => romaji.includes(one))).toEqual([]);
  }
});
