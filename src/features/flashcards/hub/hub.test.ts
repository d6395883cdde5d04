import { beforeEach, expect, test, vi } from 'vitest';

import { localeControllerProvider } from '../../../core/account/locale';
import { budi } from '../../../core/account/test-device';
import { StorageError } from '../../../core/data/database/storage-error';
import { libraryCache } from '../../../core/data/library-cache';
import { cards, syncCursors } from '../../../core/data/tables/schema';
import { ContentRepository } from '../data/content-repository';
import { decks } from '../data/review-decks';
import { reviewLineProvider } from '../data/review-line';
import { KanaCardContent } from '../kinds/kana-card';
import { CardLearner } from '../test-learner';
import { NewCardAllowance } from '../types';
import { FlashcardHub, nextReviewOf, readFlashcardHub } from './flashcard-hub';
import { hubRepositoryProvider } from './hub-repository';

let learner: CardLearner;
beforeEach(async () => {
  learner = await CardLearner.begin();
});

const due = () =>
  Object.fromEntries([...learner.hub.hub.decks].map(([deck, { due }]) => [deck, due]));

test('the first look brings the cards of all decks to the device', async () => {
  expect(learner.hub).toMatchObject({ isLoading: false, queued: 0 });
  expect(Object.keys(due()).sort()).toEqual(decks.toSorted());
  learner.goTo('none');
  await learner.hubs.loadReviewHub();
  const none = Object.fromEntries(decks.map((deck) => [deck, 0]));
  expect(due()).toEqual({ ...none, words: 8, kana: 10, grammar: 2 });
  expect(learner.hub.hub.newCardAllowance?.remainingToday).toBe(20);
});

test('what has arrived before is not written again', async () => {
  const server = new ContentRepository(learner.container.read(reviewLineProvider));
  const run = vi.spyOn(learner.db, 'run');
  const written = async () => {
    run.mockClear();
    for (const deck of decks) await server.refreshStudyContent(deck, 'getFresh');
    const paths = run.mock.calls.flatMap(([, values = []]) => values);
    return ['flashcard:content', 'flashcard:scheduler'].filter((path) => paths.includes(path));
  };
  expect(await written()).toEqual([]);
  learner.container.control(localeControllerProvider).setUiLocale('id');
  expect(await written()).toEqual(['flashcard:content']);
});

test('four full decks are not written again, and what comes no more makes way for new cards', async () => {
  const { contents } = learner.container.read(reviewLineProvider);
  const cardOf = (kana: string) =>
    new KanaCardContent({ kana, romaji: 'a', alternateRomaji: [], script: 'hiragana' });
  const arrive = async (decks: string) => {
    for (const deck of decks) {
      const cards = Array.from({ length: 1250 }, (_, place) => cardOf(deck + place));
      await contents.storeCardContents(cards);
    }
  };
  await arrive('あいうえ');
  const write = vi.spyOn(learner.container.read(libraryCache), 'write');
  await arrive('あいうえあ');
  expect(write).not.toHaveBeenCalled();
  await arrive('お');
  const kept = (await contents.loadCardContentMap()).keys();
  expect([...new Set(kept.map(([deck]) => deck))]).toEqual(['う', 'え', 'あ', 'お']);
});

test('without a connection too, only the new cards of today are due, and those of grammar', async () => {
  learner.goTo('none');
  const [known] = cards.select(learner.db, { kind: 'word' });
  cards.update(learner.db, { id: known?.id ?? 0 }, { state: 'review' });
  const [{ id: _, ...one } = expect.fail()] = cards.select(learner.db, { kind: 'kana' });
  for (let place = 1; place <= 50; place++) {
    const kana = `あ${place}`;
    cards.upsert(learner.db, { ...one, kana, entityKey: kana, due: one.due + place });
  }
  await learner.hubs.loadReviewHub();
  const sum = (count: 'due' | 'newAvailable') =>
    [...learner.hub.hub.decks.values()].reduce((total, deck) => total + deck[count], 0);
  expect([sum('due'), sum('newAvailable')]).toEqual([1 + 20 + 2, 20 + 2]);
});

test('without a connection too, a day brings as many new cards as the learner wants', async () => {
  const settings = { learningGoal: 'casual' };
  await learner.device.tellServer('learner', { email: budi, settings });
  await learner.hubs.loadReviewHub();
  learner.goTo('none');
  await learner.hubs.loadReviewHub();
  expect(learner.hub.hub.newCardAllowance).toMatchObject({ perDay: 5, remainingToday: 5 });
  expect([due().words, due().kana]).toEqual([2, 3]);
});

test('without a connection too, the words of lessons come within about a week, and then no more than before', async () => {
  const settings = { learningGoal: 'casual' };
  await learner.device.tellServer('learner', { email: budi, settings });
  await learner.hubs.loadReviewHub();
  learner.goTo('none');
  const [{ id: _, ...one } = expect.fail()] = cards.select(learner.db, { kind: 'word' });
  const taught = Array.from({ length: 48 }, (_, place) => `${place}:jp_to_en`);
  for (const entityKey of taught) cards.upsert(learner.db, { ...one, entityKey, source: 'lesson' });
  const today = async () => {
    await learner.hubs.loadReviewHub();
    return learner.hub.hub.newCardAllowance;
  };
  expect(await today()).toMatchObject({ perDay: 16, remainingToday: 16 });
  const lastReviewAt = learner.device.clock.now();
  const start = (entityKey = '') =>
    cards.update(learner.db, { entityKey }, { state: 'learning', lastReviewAt });
  taught.slice(0, 3).forEach(start);
  expect(await today()).toMatchObject({ perDay: 16, remainingToday: 13 });
  taught.slice(3).forEach(start);
  learner.device.clock.set(lastReviewAt + 86_400_000);
  expect(await today()).toMatchObject({ perDay: 5, remainingToday: 5 });
});

test('back from a review on a dead line, the decks have their counts at once, and keep them', async () => {
  await learner.session.startSession(learner.request({ deck: 'kana' }));
  const answer = learner.device.holdAnswers();
  learner.session.revealCard();
  const grading = learner.session.grade('easy');
  await learner.settle();
  const loading = learner.hubs.loadReviewHub();
  await learner.settle();
  expect([due().kana, learner.hub.isLoading]).toEqual([10 - 1, true]);
  await learner.device.clock.pass(2000); // the review is late, and the server is asked without it
  answer();
  await Promise.all([loading, grading]);
  expect(due().kana).toBe(10 - 1);
});

test('the cards on the device show their meaning in the language chosen last', async () => {
  const meaningOf = async (word: string) => {
    const contents = await learner.container.read(reviewLineProvider).contents.loadCardContentMap();
    return [...contents.values()].flatMap((one) =>
      one.is === 'WordCardContent' && one.expression === word ? one.meanings : [],
    );
  };
  expect(await meaningOf('駅')).toEqual(['station']);
  learner.container.control(localeControllerProvider).setUiLocale('id');
  await learner.settle();
  expect(await meaningOf('駅')).toEqual(['stasiun']);
});

test('a device without cards waits for what a slow server says', async () => {
  cards.delete(learner.db, {});
  const answer = learner.device.holdAnswers();
  const loading = learner.hubs.loadReviewHub();
  await learner.device.clock.pass(5000);
  expect(learner.hub.isLoading).toBe(true);
  answer();
  await loading;
  expect(due().kana).toBeGreaterThan(0);
});

test('what the server says in time counts, however long the store takes to open', async () => {
  const { clock } = learner.device;
  const late = (answer: unknown) => () =>
    new Promise<never>((resolve) => clock.after(2500, () => resolve(answer as never)));
  const count = { kind: 'kana', direction: null, total: 9, due: 9, newDue: 9, newAvailable: 9 };
  Object.assign(learner.broken, {
    countCards: late([count]),
    readContentCache: late(null),
    writeContentCache: late(true),
  });
  await learner.device.tellServer('learner', { email: budi, settings: { pace: 'gentle' } });
  const loading = learner.hubs.loadReviewHub();
  await clock.pass(60_000);
  await loading;
  expect(learner.hub.hub.newCardAllowance?.perDay).toBe(5);
});

test('a device whose cards never arrived says so, and fetches them with the connection', async () => {
  cards.delete(learner.db, {});
  syncCursors.delete(learner.db, {});
  learner.goTo('none');
  await learner.hubs.loadReviewHub();
  expect([...learner.hub.hub.missing]).toEqual(decks);
  learner.goTo('wifi');
  await learner.settle();
  expect(learner.hub).toMatchObject({ isFetching: false, hub: { missing: new Set() } });
  expect(cards.select(learner.db).length).toBeGreaterThan(500);
});

test('a device that has only the words so far does not take the other decks for empty', async () => {
  cards.delete(learner.db, { kind: 'kana' });
  syncCursors.delete(learner.db, { scope: 'kanaCards' });
  await learner.device.tellServer('faults', { path: '/api/flashcard', status: 503, times: 9 });
  await learner.hubs.loadReviewHub();
  expect([...learner.hub.hub.missing]).toEqual(['kana']);
});

test('a device that has only the words so far shows them, and the other decks when a slow server answers', async () => {
  cards.delete(learner.db, { kind: 'kana' });
  syncCursors.delete(learner.db, { scope: 'kanaCards' });
  const answer = learner.device.holdAnswers();
  const shown = vi.fn<(own: FlashcardHub) => void>();
  const loading = learner.container.read(hubRepositoryProvider).loadFlashcardHub(shown);
  await learner.device.clock.pass(5000);
  expect(shown.mock.calls).toMatchObject([[{ missing: new Set(['kana']) }]]);
  answer();
  const { missing, decks: counts } = await loading;
  expect([missing.size, counts.get('kana')?.due]).toEqual([0, expect.any(Number)]);
});

test.each([
  ['wifi', 0],
  ['none', 3],
] as const)('what was just studied counts at once (%s)', async (network, queued) => {
  learner.goTo(network);
  await learner.hubs.loadReviewHub();
  const { kana = 0 } = due();
  await learner.session.startSession(learner.request({ deck: 'kana' }));
  await learner.answer('good', 'good', 'again');
  void learner.session.finishSession();
  await learner.hubs.loadReviewHub();
  expect(due().kana).toBeLessThan(kana);
  expect(learner.hub.hub.newCardAllowance?.remainingToday).toBe(17);
  expect(learner.hub.queued).toBe(queued);
});

test('the reverse deck is switched once at a time, and shows what the server says', async () => {
  const { hubs } = learner;
  await Promise.all([hubs.toggleReverseDeck(true), hubs.toggleReverseDeck(false)]);
  expect(learner.hub).toMatchObject({ isBusy: false, hub: { reverseEnabled: true } });
  expect(await learner.device.received('/api/flashcard/reverse')).toHaveLength(1);
});

test.each(['online', 'offline'])(
  'the reverse deck stays on where no connection is (%s)',
  async (place) => {
    const { hubs } = learner;
    if (place === 'offline') learner.goTo('none');
    await hubs.toggleReverseDeck(true);
    learner.goTo('none');
    await hubs.loadReviewHub();
    expect(learner.hub.hub.reverseEnabled).toBe(true);
    await hubs.toggleReverseDeck(false);
    await hubs.loadReviewHub();
    expect(learner.hub.hub.reverseEnabled).toBe(false);
  },
);

test('a store that cannot be read leaves what the server says', async () => {
  const broken = () => Promise.reject(new StorageError({ problem: 'damaged', text: '' }));
  Object.assign(learner.broken, { countCards: broken, countUnsettledReviews: broken });
  await learner.hubs.loadReviewHub();
  expect(due().words).toBeGreaterThan(0);
  expect(learner.hub.isLoading).toBe(false);
});

const now = Date.UTC(2026, 4, 1, 12);
test.each([
  [null, [], null],
  [{ decks: { words: { due: '3' } } }, ['words'], 0],
  [{ queue: { newPerDay: 20, newRemainingToday: '7.9' } }, [], 0],
  [{ queue: { newPerDay: 20, newRemainingToday: 7.9 } }, [], 7],
])('the hub document %j', (json, decks, remaining) => {
  const hub = readFlashcardHub(json, now);
  expect([...hub.decks.keys()]).toEqual(decks);
  expect(hub.newCardAllowance?.remainingToday ?? null).toBe(remaining);
});

test.each([
  ['later than the new cards of tomorrow', 0, 14, null],
  ['before them', 0, 0.1, 0.1],
  ['while new cards are left today', 3, 14, 14],
])('the next card that is due %s', (_, remainingToday, days, told) => {
  const day = 86_400_000;
  const newCardAllowance = new NewCardAllowance({ perDay: 5, remainingToday, resetsAt: day / 2 });
  const hub = new FlashcardHub({ newCardAllowance, nextDueAt: days * day });
  expect(nextReviewOf(hub)).toBe(told && told * day);
});
