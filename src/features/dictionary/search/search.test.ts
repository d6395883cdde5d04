import { beforeAll, beforeEach, expect, test } from 'vitest';

import { searchWords } from '../../../../server/search/search';
import { TestLearner } from '../../../core/account/test-learner';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { dictionarySearchProvider } from './dictionary-search';
import { recentSearchLogProvider } from './recent-searches';
import { parseSearchQuery } from './search-query';
import { searchResultsProvider } from './search-results';

test.each([
  ['   ', 'empty', null, ''],
  ['a', 'tooShort', 'あ', ''],
  [' a b ', 'ready', null, ''],
  ['neko', 'ready', 'ねこ', ''],
  ['shinbun', 'ready', 'しんぶん', ''],
  ['cat', 'ready', null, ''],
  ['neko desu', 'ready', null, ''],
  ['ね', 'ready', null, ''],
  ['日本語の日本', 'ready', null, '日本語'],
  ['一二三四五六', 'ready', null, '一二三四'],
  ['x'.repeat(101), 'tooLong', null, ''],
  ['\ud842', 'tooShort', null, ''],
])('%j is %s to search for', (input, kind, kanaHint, chips) => {
  const query = parseSearchQuery(input);
  expect([query.kind, query.kanaHint, query.kanjiChips.join('')]).toEqual([kind, kanaHint, chips]);
});

let learner: TestLearner;
const openSearch = () => learner.container.subscribe(dictionarySearchProvider, () => {});
beforeAll(() => searchWords('')); // takes real time, while the learner's clock is held
beforeEach(async () => {
  learner = await TestLearner.begin();
  openSearch();
});
const search = () => learner.container.control(dictionarySearchProvider);
const results = () => learner.container.control(searchResultsProvider);
const found = () => results().state.items.map(({ expression }) => expression);
const recent = () => learner.container.read(recentSearchLogProvider);
const rest = () => learner.device.clock.pass(300);
const asked = async () => (await learner.device.received('/api/dictionary/search')).length;

test('the search begins once nothing more is typed, and is remembered when it found something', async () => {
  for (const text of ['n', 'ne', 'nek', 'neko']) search().setQuery(text);
  await rest();
  expect([found()[0], await asked()]).toEqual(['猫', 1]);
  search().setQuery('neko ');
  await rest();
  search().searchNow('zzzz');
  await rest();
  expect([found(), await asked(), recent()]).toEqual([[], 2, ['neko']]);
});

test('what comes late for an older text is dropped, also when that text was changed back', async () => {
  search().searchNow('neko');
  await rest();
  const answer = learner.device.holdAnswers();
  search().setQuery('inu');
  await rest();
  search().setQuery('neko');
  await rest();
  answer();
  await rest();
  expect([results().state.query.text, found()[0]]).toEqual(['neko', '猫']);
  search().searchNow('inu');
  search().setQuery('');
  await rest();
  expect([found(), results().state.isLoading]).toEqual([[], false]);
});

test('a level narrows the search at once, and the next page follows the first', async () => {
  search().searchNow('か');
  await rest();
  await results().loadMore();
  expect(new Set(found()).size).toBeGreaterThan(30);
  search().setLevel('n1');
  await rest();
  expect(results().state.items.every(({ jlptLevel }) => jlptLevel === 'n1')).toBe(true);
  search().setLevel('n1');
  await rest();
  expect([search().state.level, results().state.query.level]).toEqual([null, null]);
});

test('what was found before is found without a connection', async () => {
  search().searchNow('neko');
  await rest();
  learner.goTo('none');
  await learner.open();
  openSearch();
  search().searchNow('neko');
  await rest();
  expect([found()[0], results().state.stale?.is]).toEqual(['猫', 'network']);
  search().searchNow('inu');
  await rest();
  expect([found(), results().state.failure?.is]).toEqual([[], 'network']);
  learner.goTo('wifi');
  await rest();
  expect([found()[0], results().state.stale]).toEqual(['犬', null]);
});

test.each([
  ['is refused', 403, false, "This word wasn't added to your collection. Try again in a moment."],
  ['is archived', 409, false, "This word is archived and can't be added to your collection."],
  ['waits for a connection', null, true, 'Saved on this device.'],
  ['finds the server failing', 500, true, 'Saved on this device.'],
  ['arrives', 200, true, undefined],
])('a word of the list that is collected and %s', async (_, status, isCollected, said) => {
  await learner.signIn();
  search().searchNow('憂鬱');
  await rest();
  if (status === null) learner.goTo('none');
  else if (status > 200) {
    const body = { ok: false, error: 'NO' };
    await learner.device.tellServer('faults', { path: '/api/collection', status, body });
  }
  await results().collectFromResults(results().state.items[0]?.id ?? 0);
  expect(results().state.items[0]?.collected).toBe(isCollected);
  const notice = learner.container.read(noticeProvider)?.text.en;
  if (said) expect(notice).toContain(said);
  else expect(notice).toBeUndefined();
});

test('the newest searches come first, each once', () => {
  learner.container.subscribe(recentSearchLogProvider, () => {});
  const log = learner.container.control(recentSearchLogProvider);
  for (const text of 'abcdefghi'.split('')) log.record(text);
  log.record(' c ');
  expect(recent().join('')).toBe('cihgfedb');
  learner.container.invalidate(recentSearchLogProvider);
  expect(recent().join('')).toBe('cihgfedb');
  log.clear();
  expect(recent()).toEqual([]);
});

test('what one learner looked for is not shown to the next on the same device', async () => {
  learner.container.subscribe(recentSearchLogProvider, () => {});
  const log = () => learner.container.control(recentSearchLogProvider);
  log().record('guest');
  await learner.signIn();
  expect(recent()).toEqual([]);
  log().record('budi');
  await learner.signIn('dewi@velunkora.test');
  expect(recent()).toEqual([]);
  await learner.signIn();
  expect(recent()).toEqual(['budi']);
});
