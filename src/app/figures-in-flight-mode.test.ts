import { expect, onTestFinished, test, vi } from 'vitest';

import { wordsOfN4 } from '../../server/content/words';
import { places } from '../../server/course/outline';
import { budi, dewi, TestDevice } from '../core/account/test-device';
import { memoryStore } from '../core/data/database/memory-store';
import type { CardFilter } from '../core/data/stores/card-conditions';
import { outboxProvider, syncStatus } from '../core/data/sync/providers';
import { waitingIn } from '../core/data/sync/sync-status';
import type { CardRow } from '../core/data/tables/schema';
import type { ReviewGrade } from '../core/models/flashcards';
import { newUuid } from '../core/records/uuid';
import { collectionPath, collectKind } from '../features/collection/collect-word';
import { reviewLineProvider } from '../features/flashcards/data/review-line';
import { fetchFirstCards } from '../features/flashcards/hub/first-cards';
import { defaultSchedulerConfig } from '../features/flashcards/scheduler/scheduler-config';
import { reviewRepositoryProvider } from '../features/flashcards/session/review-repository';
import { reviewStats } from '../features/flashcards/stats/stats-repository';
import type { ReviewMode } from '../features/flashcards/types';
import { homeControllerProvider } from '../features/home/data/home-controller';
import { lessonStandings } from '../features/learn/data/lesson-standing';
import { PathLearner } from '../features/learn/test-learner';
import { DrawAttempt } from '../features/writing/data/draw-records';
import { drawRepositoryProvider } from '../features/writing/data/draw-repository';

const [minute, day] = [60_000, 86_400_000];
/** Each can be done once. */
const steps = places.flatMap(({ lesson }) => lesson.steps.map((_, step) => ({ lesson, step })));

/** Studies in flight mode, day after day, and looks at home. */
class Traveller extends PathLearner {
  static override async begin(device = new TestDevice(), email = budi): Promise<Traveller> {
    vi.useFakeTimers({ toFake: ['Date'] }); // the server's clock
    onTestFinished(() => void vi.useRealTimers());
    const { store, db } = await memoryStore();
    const learner = new Traveller(device, db, store);
    await learner.open();
    await learner.signIn(email);
    learner.container.listen(homeControllerProvider, () => {});
    await fetchFirstCards(learner.container);
    await learner.settle(learner.engine?.pulled());
    return learner;
  }

  pass(time: number): void {
    vi.setSystemTime(Date.now() + time);
    this.device.clock.set(Date.now());
  }

  /** What home tells of the streak, and of today's words. */
  async home() {
    await this.settle(this.container.control(homeControllerProvider).refreshHome());
    const { summary } = this.container.read(homeControllerProvider);
    const { streak, today } = summary?.progress ?? expect.fail();
    return { streak: streak.currentStreak, words: today.wordsCollected };
  }

  /** Sees new words that lie ready, each for a second time as practice. */
  async reviewWords(count: number): Promise<void> {
    const unseen = (await this.words({ isNew: true })).slice(0, count);
    expect(unseen).toHaveLength(count);
    for (const mode of ['scheduled', 'cram'] as const) await this.grade(unseen, 'good', mode);
  }

  words(filter: CardFilter) {
    const { store, ownerId } = this.container.read(reviewLineProvider);
    return store.selectCards(ownerId, { kind: 'word', directions: ['jp_to_en'], ...filter });
  }

  async grade(cards: readonly CardRow[], grade: ReviewGrade, mode: ReviewMode = 'scheduled') {
    const reviews = this.container.read(reviewRepositoryProvider);
    const given = { grade, mode, scheduler: defaultSchedulerConfig, sessionId: '' };
    for (const card of cards) await reviews.recordGrade({ card }, given);
  }

  async write(): Promise<void> {
    const attempt = new DrawAttempt({
      character: 'あ',
      mistakes: 0,
      totalStrokes: 3,
      duration: 9000,
    });
    const draws = this.container.read(drawRepositoryProvider);
    await this.settle(draws.sendDrawAttempt(attempt, newUuid(), null).then(() => {}));
  }

  /** Of a lesson far ahead, which teaches none of the words that are counted. */
  async takeStep(): Promise<void> {
    const { lesson, step } = steps.pop() ?? expect.fail();
    const standings = this.container.read(lessonStandings);
    await this.settle(standings.completeStep(lesson, step).then(() => {}));
  }

  async collect(words: readonly { readonly id: number }[]): Promise<void> {
    const outbox = this.container.read(outboxProvider);
    for (const { id: wordId } of words) {
      await outbox.enqueue({ kind: collectKind, path: collectionPath, body: { wordId } });
    }
  }

  async comeBack(): Promise<void> {
    this.goTo('wifi');
    await expect.poll(() => waitingIn(this.container.read(syncStatus))).toBe(0);
  }
}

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
  await learner.comeBack();
  expect(await learner.home()).toEqual(told);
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
