import { expect, onTestFinished, vi } from 'vitest';

import type { Word } from '../../server/content/words';
import { places } from '../../server/course/outline';
import { budi, TestDevice } from '../core/account/test-device';
import { memoryStore } from '../core/data/database/memory-store';
import type { CardFilter } from '../core/data/stores/card-conditions';
import { outboxProvider, syncStatus } from '../core/data/sync/providers';
import { waitingIn } from '../core/data/sync/sync-status';
import type { CardRow } from '../core/data/tables/schema';
import type { ReviewGrade } from '../core/models/flashcards';
import type { JsonObject } from '../core/records/json/values';
import { newUuid } from '../core/records/uuid';
import { collectionPath, collectKind } from '../features/collection/collect-word';
import { reviewLineProvider } from '../features/flashcards/data/review-line';
import { fetchFirstCards } from '../features/flashcards/hub/first-cards';
import { defaultSchedulerConfig } from '../features/flashcards/scheduler/scheduler-config';
import type { GivenGrade } from '../features/flashcards/session/grading';
import { reviewRepositoryProvider } from '../features/flashcards/session/review-repository';
import type { ReviewMode } from '../features/flashcards/types';
import { homeControllerProvider } from '../features/home/data/home-controller';
import { lessonStandings } from '../features/learn/data/lesson-standing';
import { PathLearner } from '../features/learn/test-learner';
import { DrawAttempt } from '../features/writing/data/draw-records';
import { drawRepositoryProvider } from '../features/writing/data/draw-repository';

/** Each can be done once. */
const steps = places.flatMap(({ lesson }) => lesson.steps.map((_, step) => ({ lesson, step })));

/** How cards are graded where nothing else matters. */
export const inSession: GivenGrade = {
  grade: 'good',
  mode: 'scheduled',
  scheduler: defaultSchedulerConfig,
  sessionId: '',
};

/** Studies in flight mode, day after day, and looks at home. */
export class Traveller extends PathLearner {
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
    for (const card of cards) await reviews.recordGrade({ card }, { ...inSession, grade, mode });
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
  async takeStep(here?: JsonObject): Promise<void> {
    const { lesson, step } = steps.pop() ?? expect.fail();
    const standings = this.container.read(lessonStandings);
    await this.settle(standings.completeStep(lesson, step, here).then(() => {}));
  }

  async collect(words: readonly Pick<Word, 'id' | 'level'>[]): Promise<void> {
    const outbox = this.container.read(outboxProvider);
    for (const { id: wordId, level } of words) {
      const change = { kind: collectKind, path: collectionPath, body: { wordId }, here: { level } };
      await outbox.enqueue(change);
    }
  }

  async comeBack(): Promise<void> {
    this.goTo('wifi');
    await expect.poll(() => waitingIn(this.container.read(syncStatus))).toBe(0);
  }
}
