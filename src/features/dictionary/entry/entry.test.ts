import { beforeAll, beforeEach, expect, test } from 'vitest';

import { dictionary } from '../../../../server/content/dictionary';
import { examplesOf } from '../../../../server/features/dictionary/examples';
import { searchWords } from '../../../../server/search/search';
import { TestLearner } from '../../../core/account/test-learner';
import { collectedHere } from '../../collection/collect-word';
import { kanjiPageReader } from '../data/kanji-info';
import { readWordDetail } from '../data/word-detail';
import { kanjiWordsProvider } from './kanji-controller';
import { wordDetailControllerProvider } from './word-detail-controller';

let study: number;
/** With two pages of examples. */
let election: number;
beforeAll(async () => {
  // Takes real time, while the learner's clock is held.
  const [first, second] = await Promise.all(['勉強', '選挙'].map((name) => searchWords(name)));
  const [one, other] = [first?.[0], second?.[0]];
  if (!one || !other) throw new Error('The dictionary is empty.');
  await Promise.all([one, other].map(examplesOf));
  [study, election] = [one.id, other.id];
});

let learner: TestLearner;
beforeEach(async () => {
  learner = await TestLearner.begin();
});

async function openWord(id = study) {
  const of = wordDetailControllerProvider(id);
  learner.container.subscribe(of, () => {});
  await learner.settle();
  const page = learner.container.control(of);
  return { page, word: () => page.state.known?.value ?? expect.fail() };
}

test('another page of examples leaves the rest of the word as it is', async () => {
  const { page, word } = await openWord(election);
  const [first, { senses }] = [word().examples.items, word()];
  await page.showExamplesPage(2);
  expect(word().examples.page).toBe(2);
  expect(word().examples.items.length).toBeGreaterThan(0);
  expect(word().examples.items).not.toEqual(first);
  expect(word().senses).toEqual(senses);
  learner.goTo('none');
  await page.showExamplesPage(3);
  expect(word().examples.page).toBe(2);
});

test('once a word is collected, the server says which meanings are open', async () => {
  await learner.signIn();
  const { page, word } = await openWord();
  expect(word().senses.some((sense) => word().isLocked(sense))).toBe(false);
  await Promise.all([page.collect(), page.collect()]);
  expect(word().collection.collected).toBe(true);
  expect(word().senses.map((sense) => word().isLocked(sense))).toEqual([false, true, true]);
  expect(await learner.device.received('/api/collection')).toHaveLength(1);
});

test('the examples stay at the page that is shown when the word is collected', async () => {
  await learner.signIn();
  const { page, word } = await openWord(election);
  await page.showExamplesPage(2);
  await page.collect();
  expect([word().collection.collected, word().examples.page]).toEqual([true, 2]);
  await page.showExamplesPage(1);
  expect(word().examples.page).toBe(1);
});

test('a word collected without a connection stays so, and is read again once it has arrived', async () => {
  await learner.signIn();
  const { page, word } = await openWord();
  const isHere = () => learner.container.read(collectedHere).has(study);
  learner.goTo('none');
  await page.collect();
  expect([isHere(), word().collection.collected]).toEqual([true, false]);
  await learner.open();
  const again = await openWord();
  await expect.poll(isHere).toBe(true);
  expect(again.word().collection.collected).toBe(false);
  learner.goTo('wifi');
  await expect.poll(() => again.word().collection.collected).toBe(true);
});

test('all words with a kanji are listed, page after page', async () => {
  const { words } = await dictionary();
  const count = words.filter(({ writing }) => writing.includes('強')).length;
  const of = kanjiWordsProvider('強');
  learner.container.subscribe(of, () => {});
  await learner.settle();
  const list = learner.container.control(of);
  while (list.state.hasMore) await list.loadMore();
  expect(list.state.items).toHaveLength(count);
});

test('an answer is read as far as it can be', () => {
  expect(() => readWordDetail({ examples: {} })).toThrow('The word section was empty.');
  const unlockedSenseIds = [3, '4', 5.9, 'x', null];
  const word = readWordDetail({ word: { expression: null }, collection: { unlockedSenseIds } });
  expect([...word.collection.unlockedSenseIds]).toEqual([3, 4, 5]);
  expect(word).toMatchObject({ expression: '', jlptLevel: 'n5', examples: { pageSize: 10 } });
  expect(() => readWordDetail({ word: { kana: 7 } })).toThrow('kana');
  const words = Array.from({ length: 20 }, () => ({}));
  expect(kanjiPageReader(2)({ words })).toMatchObject({ page: 2, hasMore: true });
  expect(kanjiPageReader(1)({ words: words.slice(1) }).hasMore).toBe(false);
});
