import { expect, test } from 'vitest';

import { wordsOfN4 } from '../../server/content/words';
import { budi, dewi, TestDevice } from '../core/account/test-device';
import { outboxEntries, syncCursors } from '../core/data/tables/schema';
import { utcDayWindow } from '../core/records/utc-day';
import { collectionRepositoryProvider } from '../features/collection/collection-repository';
import { hubRepositoryProvider } from '../features/flashcards/hub/hub-repository';
import { reviewRepositoryProvider } from '../features/flashcards/session/review-repository';
import { reviewStats } from '../features/flashcards/stats/stats-repository';
import type { GradedReview } from '../features/flashcards/types';
import { homeControllerProvider } from '../features/home/data/home-controller';
import { ownWords } from '../features/home/data/own-words';
import { inSession, Traveller } from './test-traveller';

const [minute, day] = [60_000, 86_400_000];

test('a streak that grew for weeks in flight mode is the same afterwards', async () => {
  const learner = await Traveller.begin();
  await learner.reviewWords(1);
  expect(await learner.home()).toEqual({ streak: 1, words: 1 });
  learner.goTo('none');
  const ways = [() => learner.reviewWords(3), () => learner.takeStep(), () => learner.write()];
  for (let date = 2; date <= 25; date++) {
    learner.pass(day);
    await ways[date % ways.length]?.();
    expect((await learner.home()).streak).toBe(date);
  }
  await learner.comeBack();
  expect((await learner.home()).streak).toBe(25);
});

test('the words of a day in flight mode are those that the server counts for it', async () => {
  const learner = await Traveller.begin();
  const { advance } = await learner.play('five-vowels');
  await learner.reviewWords(2);
  expect(await learner.home()).toEqual({ streak: 1, words: 2 });
  learner.goTo('none');
  learner.pass(day);
  await learner.reviewWords(4);
  expect(await learner.home()).toEqual({ streak: 2, words: 4 });
  await advance(5); // brings six words, some of which were reviewed
  await learner.collect(wordsOfN4.slice(-2));
  const told = await learner.home();
  expect(told.words).toBeGreaterThan(4 + 2);
  expect(told.words).toBeLessThan(4 + 2 + 6);
  expect(learner.container.read(homeControllerProvider).unknown).not.toContain('levels');
  await learner.comeBack();
  expect(await learner.home()).toEqual(told);
});

test('words of a lesson in flight mode are not new once more when they are reviewed', async () => {
  const learner = await Traveller.begin();
  const { advance } = await learner.play('five-vowels');
  await learner.home();
  learner.goTo('none');
  await advance(5);
  learner.pass(day);
  await learner.reviewWords(4);
  const told = await learner.home();
  expect(told.words).toBeLessThan(4);
  await learner.comeBack();
  expect(await learner.home()).toEqual(told);
});

test('where cards are still to come, the reviews of another day are open in flight mode', async () => {
  const learner = await Traveller.begin();
  await learner.home();
  learner.goTo('none');
  syncCursors.update(learner.db, {}, { hasMore: true });
  const isOpen = async () => {
    await learner.home();
    return learner.container.read(homeControllerProvider).unknown.includes('reviews');
  };
  expect(await isOpen()).toBe(false);
  learner.pass(day);
  expect(await isOpen()).toBe(true);
});

test('words that were begun on another device are not new in flight mode', async () => {
  const learner = await Traveller.begin(new TestDevice(), dewi);
  await learner.engine?.syncNow();
  const { words: before } = await learner.home();
  learner.goTo('none');
  const [missed, ...known] = await learner.words({ isStepping: true });
  await learner.grade(missed ? [missed] : expect.fail(), 'again');
  await learner.grade(known, 'good');
  expect((await learner.home()).words).toBe(before);
  await learner.reviewWords(2);
  const told = await learner.home();
  expect(told.words).toBe(before + 2);
  await learner.comeBack();
  expect(await learner.home()).toEqual(told);
});

test('words that were begun on another device, while this one looked on, count once', async () => {
  const learner = await Traveller.begin();
  const other = await Traveller.begin(new TestDevice(learner.device.server));
  await other.reviewWords(5);
  await other.engine?.syncNow();
  expect(await learner.home()).toEqual({ streak: 1, words: 5 });
  await learner.settle(learner.engine?.pulled());
  learner.goTo('none');
  await learner.reviewWords(2);
  await learner.grade((await learner.words({ isNew: false })).slice(0, 5), 'good');
  expect((await learner.home()).words).toBe(7);
  await learner.comeBack();
  expect((await learner.home()).words).toBe(7);
});

test('words that came as known are new in flight mode when they are first seen', async () => {
  const learner = await Traveller.begin();
  await learner.device.tellServer('learner', { email: budi, settings: { level: 'N4' } });
  await learner.home();
  await learner.engine?.syncNow();
  learner.goTo('none');
  learner.pass(day);
  const known = await learner.words({ isNew: false });
  await learner.grade(known.slice(0, 3), 'good');
  const told = await learner.home();
  expect(told.words).toBe(3);
  await learner.comeBack();
  expect(await learner.home()).toEqual(told);
});

test('words that came as known do not pile up in flight mode', async () => {
  const learner = await Traveller.begin();
  await learner.device.tellServer('learner', { email: budi, settings: { level: 'N4' } });
  await learner.home();
  await learner.engine?.syncNow();
  learner.goTo('none');
  learner.pass(9 * day);
  const reviews = async () => {
    await learner.home();
    const { summary } = learner.container.read(homeControllerProvider);
    const { vocabDue, kanaDue, grammarDue, comeFirst } = summary?.reviews ?? expect.fail();
    const { decks } = await learner.container.read(hubRepositoryProvider).loadFlashcardHub();
    return { vocabDue, kanaDue, grammarDue, comeFirst, words: decks.get('words') };
  };
  const told = await reviews();
  await learner.comeBack();
  expect(await reviews()).toEqual(told);
});

test('what is answered in flight mode after a word was begun anew counts for the new card', async () => {
  const learner = await Traveller.begin();
  const find = async () => (await learner.words({ keys: [entityKey] }))[0] ?? expect.fail();
  const [{ entityKey, wordId } = expect.fail()] = await learner.words({ isNew: true });
  learner.goTo('none');
  await learner.grade([await find()], 'easy');
  await learner.container.read(collectionRepositoryProvider).resetCard(wordId ?? 0);
  expect((await find()).state).toBe('new_');
  await learner.grade([await find()], 'good');
  const { state, stepIndex, due, stability } = await find();
  await learner.comeBack();
  await learner.settle(learner.engine?.syncNow().then(() => {}));
  expect(await find()).toMatchObject({ state, stepIndex, due, stability });
});

test.each([
  ['waits', ['review'], 1],
  ['was told', ['review', 'send', 'tell'], 0],
  ['has arrived since', ['review', 'send'], 1],
  ['was told, and its second one waits', ['review', 'send', 'tell', 'review'], 0],
  ['was refused', ['review', 'refuse'], 0],
  ['was undone and given again', ['review', 'undo', 'review'], 1],
  ['was undone on the server', ['review', 'send', 'undo'], 0],
  ['is from yesterday', ['review', 'sleep'], 0],
  ['follows a lesson of yesterday', ['learn', 'sleep', 'review'], 0],
] as const)(
  'a word that lay ready is new today when its first review %s',
  async (_, acts, count) => {
    const learner = await Traveller.begin();
    const { container, db, device } = learner;
    const { entityKey, wordId } = (await learner.words({ isNew: true }))[0] ?? expect.fail();
    const reviews = container.read(reviewRepositoryProvider);
    let graded: GradedReview | null = null;
    const ways = {
      review: async () => {
        const [card] = await learner.words({ keys: [entityKey] });
        graded = await reviews.recordGrade({ card: card ?? expect.fail() }, inSession);
      },
      learn: () => learner.takeStep({ wordIds: [wordId] }),
      undo: () => reviews.undoReview(graded ?? expect.fail()),
      refuse: () => outboxEntries.update(db, {}, { status: 'rejected' }),
      send: () => learner.comeBack(),
      tell: () => learner.home(),
      sleep: () => learner.pass(day),
    };
    await learner.home();
    learner.goTo('none');
    for (const act of acts) {
      await ways[act]();
    }
    const { start: today } = utcDayWindow(device.clock.now());
    expect((await ownWords(container)).filter(({ at }) => at >= today)).toHaveLength(count);
  },
);

test('what a short connection only took along stays counted at home, and once', async () => {
  const learner = await Traveller.begin();
  await learner.reviewWords(2);
  const told = { streak: 1, words: 2 };
  expect(await learner.home()).toEqual(told);
  learner.goTo('none');
  expect(await learner.home()).toEqual(told);
  learner.pass(10 * minute);
  await learner.reviewWords(3);
  const fault = { path: '/api/user/home', status: 502, times: 99 };
  await learner.device.tellServer('faults', fault);
  await learner.comeBack();
  expect(await learner.home()).toEqual({ streak: 1, words: 5 });
});

test.each([
  ['the line lasts', 200],
  ['a guard before the server opens', 403],
])('home does not fall back to how it was where %s for its figures only', async (_, status) => {
  const learner = await Traveller.begin();
  await learner.reviewWords(1);
  await learner.home();
  learner.goTo('none');
  learner.pass(day);
  await learner.reviewWords(3);
  const page = { path: '/api/sync/push', status, body: '<p>Sign in</p>', times: 99 };
  await learner.device.tellServer('faults', page);
  learner.goTo('wifi');
  for (let visit = 1; visit <= 5; visit++) {
    expect(await learner.home()).toEqual({ streak: 2, words: 3 });
  }
});

test('a goal is celebrated beside a drawing that the server fails over, and once', async () => {
  const learner = await Traveller.begin();
  const { container, device } = learner;
  const home = () => container.read(homeControllerProvider);
  await learner.home();
  await device.tellServer('faults', { path: '/api/draw/attempt', status: 500, times: 99 });
  await learner.write();
  await learner.reviewWords(5);
  await learner.home();
  expect(home().pending).toEqual(['dailyGoal']);
  container.control(homeControllerProvider).clearCelebrations();
  await device.server.request('/test', { method: 'DELETE' });
  await learner.engine?.syncNow();
  await learner.home();
  expect([home().unknown, home().pending]).toEqual([[], []]);
});

test('home says that it has no connection also while the store does not answer', async () => {
  const learner = await Traveller.begin();
  learner.goTo('none');
  await learner.reviewWords(1);
  await learner.home();
  learner.broken.listOutboxOf = () => new Promise(() => {});
  void learner.container.control(homeControllerProvider).refreshHome();
  await expect
    .poll(() => learner.container.read(homeControllerProvider))
    .toMatchObject({ refreshing: false, stale: { is: 'network' } });
});

test('the statistics count a review in flight mode at once, and once', async () => {
  const learner = await Traveller.begin();
  const { container } = learner;
  await learner.reviewWords(1);
  await learner.engine?.syncNow();
  await learner.home();
  const totals: (number | undefined)[] = [];
  const note = (total?: number) => totals.push(total);
  container.listen(reviewStats, note, ({ known }) => known?.value.heatmap.totalReviews);
  await expect.poll(() => totals).toEqual([2]);
  learner.goTo('none');
  for (const count of [2, 3]) {
    learner.pass(day);
    await learner.reviewWords(count);
  }
  await learner.settle(container.control(reviewStats).refresh());
  const { heatmap, streak } = container.read(reviewStats).known?.value ?? expect.fail();
  const days = heatmap.weeks.flatMap((week) => week.days).filter((cell) => cell !== null);
  expect(days.slice(-3).map(({ count }) => count)).toEqual([2, 4, 6]);
  expect(streak).toBe(3);
  await learner.comeBack();
  await expect
    .poll(() => container.read(reviewStats))
    .toMatchObject({ stale: null, isLoading: false });
  expect(container.read(reviewStats).known?.value).toMatchObject({ heatmap, streak });
  expect(totals).toEqual([2, 12]);
});

test('on a wifi that leads nowhere home soon counts by itself', async () => {
  const learner = await Traveller.begin();
  await learner.reviewWords(1);
  expect(await learner.home()).toEqual({ streak: 1, words: 1 });
  learner.goTo('none');
  learner.pass(day);
  await learner.reviewWords(3);
  learner.container.dispose();
  learner.device.holdAnswers();
  learner.goTo('wifi');
  await learner.open();
  learner.container.listen(homeControllerProvider, () => {});
  await learner.device.clock.pass(3000);
  const { summary } = learner.container.read(homeControllerProvider);
  const { streak, today } = summary?.progress ?? expect.fail();
  expect([streak.currentStreak, today.wordsCollected]).toEqual([2, 3]);
});
