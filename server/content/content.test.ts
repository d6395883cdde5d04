import { expect, test } from 'vitest';

import { katakanaToHiragana } from '../../src/core/text/kana';
import { normalizeClozeAnswer } from '../../src/core/text/typed-answer';
import { everydayWords } from './everyday-words';
import { allGrammarPoints } from './grammar';
import { explained } from './grammar-terms';
import { inKana, withoutReadings } from './text-tables';
import { allWords, words } from './words';

const han = /\p{Script=Han}/u;

test('there is enough for a month, and every item has an id of its own', () => {
  expect(words.length).toBeGreaterThan(680);
  expect(allGrammarPoints.length).toBeGreaterThan(40);
  expect(new Set(allWords.map(({ id }) => id)).size).toBe(allWords.length);
  expect(new Set(allGrammarPoints.map(({ id }) => id)).size).toBe(allGrammarPoints.length);
});

test('no word that is only there to be looked up is taught as well, or there twice', () => {
  const listed = everydayWords.flatMap(({ writing, otherWritings, kana }) =>
    [writing, ...otherWritings].map((name) => `${name}|${kana}`),
  );
  const taught = new Set(allWords.map(({ writing, kana }) => `${writing}|${kana}`));
  const doubles = everydayWords.filter(({ writing, kana }) => taught.has(`${writing}|${kana}`));
  expect([...doubles, ...listed.filter((name, at) => listed.indexOf(name) < at)]).toEqual([]);
});

test('every example can be read without knowing kanji, and holds its word', () => {
  for (const { writing, wordClass, example } of allWords) {
    expect(inKana(example.japanese)).not.toMatch(han);
    const word = writing.replace('～', '').replace('する', '');
    const inflects = wordClass.startsWith('v') || wordClass.startsWith('adj-i');
    const stem = inflects && word === writing ? word.slice(0, -1) : word;
    expect(withoutReadings(example.japanese)).toContain(stem);
  }
});

test('a comma between brackets does not part a meaning', () => {
  const meanings = allWords.flatMap(({ meanings: { en, id } }) => [...en, ...id]);
  expect(meanings).toContain('memainkan (piano, gitar)');
  expect(meanings.filter((one) => one.includes('(') !== one.includes(')'))).toEqual([]);
});

test('no two words mean the same text, which is all that a card into Japanese shows', () => {
  for (const locale of ['en', 'id'] as const) {
    const texts = allWords.map(({ meanings }) => meanings[locale].join(', '));
    expect(texts.filter((text, at) => texts.indexOf(text) < at)).toEqual([]);
  }
});

test('the meaning of a counter says that it counts, also where a question shows nothing else', () => {
  const counters = allWords.filter(({ wordClass }) => wordClass === 'ctr');
  const meanings = counters.flatMap(({ meanings: { en, id } }) => [...en, ...id]);
  expect(meanings).toContain('counter for small animals');
  expect(meanings.filter((one) => one.startsWith('('))).toEqual([]);
});

const endings: { readonly [wordClass: string]: RegExp } = {
  v1: /[いきぎしじちにひびみりえけげせぜてでねへべめれ]る$/,
  v5: /[うくぐすつぬぶむる]$/,
  'adj-i': /い$/,
};

test('every word has the form of its class, and translations that fit it', () => {
  for (const { kana, wordClass } of [...allWords, ...everydayWords]) {
    expect(katakanaToHiragana(kana)).toMatch(endings[wordClass] ?? /./);
  }
  for (const { wordClass, meanings, example } of allWords) {
    expect(meanings.en.length * meanings.id.length).toBeGreaterThan(0);
    if (wordClass.startsWith('v')) {
      expect(meanings.en.filter((one) => !/^(to|can)\b/.test(one))).toEqual([]);
    }
    expect(`${example.en} ${example.id}`).toMatch(/[.?!] .+[.?!]$/);
  }
});

test('grammar is explained to Indonesians without a word of English', () => {
  const latin = (text: string): readonly string[] => text.match(/[a-z]+/g) ?? [];
  for (const { title, structure } of allGrammarPoints) {
    const [english, indonesian] = [
      `${title} ${structure}`,
      explained(`${title} ${structure}`, 'id'),
    ];
    expect(latin(indonesian).filter((word) => latin(english).includes(word))).toEqual([]);
  }
  expect(explained('い-adjective without い + く', 'id')).toBe('kata sifat い tanpa い + く');
});

test('every grammar sentence has readings, one right answer shown and three wrong ones', () => {
  for (const { clozes } of allGrammarPoints) {
    expect(clozes.length).toBeGreaterThan(1);
    for (const { sentence, answers, wrong } of clozes) {
      const texts = [sentence, ...answers, ...wrong];
      expect(texts.map(inKana).join('')).not.toMatch(han);
      expect(new Set([...answers, ...wrong]).size).toBe(answers.length + 3);
      const right = new Set(answers.flatMap(typedFormsOf));
      expect(wrong.flatMap(typedFormsOf).filter((one) => right.has(one))).toEqual([]);
    }
  }
});

test('who types the plain form of a polite ending is right as well', () => {
  const plain = new Map(
    Object.entries({ です: 'だ', でした: 'だった', ではありません: 'じゃない', あります: 'ある' }),
  );
  const clozes = allGrammarPoints.flatMap((point) => point.clozes);
  const polite = clozes.filter(({ answers: [shown = ''] }) => plain.has(shown));
  expect(polite.length).toBeGreaterThan(5);
  for (const { sentence, answers } of polite) {
    expect([sentence, ...answers]).toContain(plain.get(answers[0] ?? ''));
  }
});

test('every word that can be looked up is told in letters, in both languages', () => {
  const untold = everydayWords.filter(({ meanings }) =>
    [meanings.en, meanings.id].some((one) => !/[a-z]{2}/i.test(one.join())),
  );
  expect(untold.map(({ writing }) => writing)).toEqual([]);
});

/** Learners may type it in kanji or in kana. */
const typedFormsOf = (answer: string) =>
  [withoutReadings(answer), inKana(answer)].map(normalizeClozeAnswer);
