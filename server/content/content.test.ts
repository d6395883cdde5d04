import { expect, test } from 'vitest';

import { allGrammarPoints } from './grammar';
import { explained } from './grammar-terms';
import { inKana, withoutReadings } from './text-tables';
import { words } from './words';

const han = /\p{Script=Han}/u;

test('there is enough for a month, and every item has an id of its own', () => {
  expect(words.length).toBeGreaterThan(680);
  expect(allGrammarPoints.length).toBeGreaterThan(40);
  expect(new Set(words.map(({ id }) => id)).size).toBe(words.length);
  expect(new Set(allGrammarPoints.map(({ id }) => id)).size).toBe(allGrammarPoints.length);
});

test('every example can be read without knowing kanji, and holds its word', () => {
  for (const { writing, wordClass, example } of words) {
    expect(inKana(example.japanese)).not.toMatch(han);
    const word = writing.replace('～', '').replace('する', '');
    const inflects = wordClass.startsWith('v') || wordClass.startsWith('adj-i');
    const stem = inflects && word === writing ? word.slice(0, -1) : word;
    expect(withoutReadings(example.japanese)).toContain(stem);
  }
});

test('a comma between brackets does not part a meaning', () => {
  const meanings = words.flatMap(({ meanings: { en, id } }) => [...en, ...id]);
  expect(meanings).toContain('memainkan (piano, gitar)');
  expect(meanings.filter((one) => one.includes('(') !== one.includes(')'))).toEqual([]);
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
    }
  }
});
