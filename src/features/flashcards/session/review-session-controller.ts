import { family } from '../../../core/account/provider';
import { StorageError } from '../../../core/data/database/storage-error';
import { whenSent } from '../../../core/data/sync/caught-up';
import type { ReviewGrade } from '../../../core/models/flashcards';
import { inTime } from '../../../core/platform/in-time';
import { logger } from '../../../core/platform/log';
import { isOffline } from '../../../core/platform/online';
import { whenDrawn } from '../../../core/platform/when-drawn';
import type { Time } from '../../../core/records/time';
import { newUuid } from '../../../core/records/uuid';
import { controller, RecordController } from '../../../core/state/notifier';
import { reviewLineProvider } from '../data/review-line';
import { unlessStoreFails } from '../data/unless-store-fails';
import { hubRepositoryProvider } from '../hub/hub-repository';
import { longestQueue } from '../scheduler/review-queue';
import type { GradedReview, ReviewLaunchRequest, StudyCard } from '../types';
import { findNextCard } from './next-card';
import { queueRepositoryProvider, type QueueRepository } from './queue-repository';
import { requestForMore } from './request-for-more';
import { reviewRepositoryProvider, type ReviewRepository } from './review-repository';
import {
  canUndoNow,
  currentCardOf,
  isLastKnown,
  ReviewSessionState,
  type NextCard,
} from './review-session-state';
import * as steps from './session-steps';

const log = logger('velunkora.flashcards');

/** With so few cards left, more are looked for. */
const few = 5;

/** False once another session has begun, or another learner has come. */
type IsCurrent = () => boolean;

type Recorder = () => Promise<GradedReview | null | undefined>;

/** Runs one session after another, as long as somebody looks. */
class ReviewSessionController extends RecordController<ReviewSessionState, string> {
  /** Goes with every review, so that the server can tell what belongs together. */
  private readonly sessionId = newUuid();
  private request: ReviewLaunchRequest | null = null;
  private sessions = 0;
  /** The next card is looked for once, also for those who grade before it was found. */
  private preparing: Promise<void> = Promise.resolve();
  /** The `turn` that has its grade: who presses twice on a slow device, and leaves, has graded once. */
  private gradedTurn: number | null = null;
  /** Grades are stored one after another. */
  private storing: Promise<void> = Promise.resolve();
  /** What the learner has taken back, until the server has done so too. */
  private undoing: Promise<void> = Promise.resolve();

  build(): ReviewSessionState {
    this.ref.watch(reviewLineProvider);
    whenSent(this.ref, () => {
      if (this.state.queuedCount > 0) void this.refreshQueuedCount(this.currentSession());
    });
    return new ReviewSessionState({});
  }

  async startSession(request: ReviewLaunchRequest): Promise<void> {
    this.sessions++;
    this.gradedTurn = null;
    this.request = request;
    const isCurrent = this.currentSession();
    this.state = steps.sessionStarted(request, this.now);
    await this.storing; // else its card would still be due
    try {
      const loaded = await this.queues.loadSessionQueue(request, steps.newBudgetOf(this.state));
      if (isCurrent()) this.state = steps.queueLoaded(this.state, loaded, request);
    } catch (error) {
      log.warning('the cards could not be read', error);
      const failure = error instanceof StorageError ? error.problem : 'failed';
      if (isCurrent()) this.change({ isLoading: false, failure });
    }
    await this.refreshQueuedCount(isCurrent);
  }

  async reviewMore(): Promise<void> {
    const { request, state } = this;
    if (!request) return;
    const isCurrent = this.currentSession();
    this.change({ isLoading: true, isFinished: false });
    const hubs = this.ref.read(hubRepositoryProvider);
    const more = await requestForMore(request, state, () => hubs.countHere());
    if (isCurrent()) await this.startSession(more);
  }

  revealCard(): void {
    if (this.state.isRevealed || !currentCardOf(this.state)) return;
    this.change({ isRevealed: true, leaving: null });
    this.preparing = this.prepareNextCard(this.currentSession());
  }

  setSwipeToGrade(swipeToGrade: boolean): void {
    this.change({ swipeToGrade });
  }

  clearSessionNotice(): void {
    this.change({ notice: null });
  }

  /** False before the answer was seen, and once it was graded. */
  canGrade(): boolean {
    const { isRevealed, isEnding, turn } = this.state;
    const isOpen = isRevealed && !isEnding && turn !== this.gradedTurn;
    return isOpen && currentCardOf(this.state) !== null;
  }

  async grade(grade: ReviewGrade): Promise<void> {
    const item = currentCardOf(this.state);
    if (!item || !this.canGrade()) return;
    this.gradedTurn = this.state.turn;
    const isCurrent = this.currentSession();
    const record = this.recorder(item, grade);
    this.storing = this.storing.then(() => this.gradeCard(item, grade, record, isCurrent));
    await this.storing;
    await this.passOverMissingCard(isCurrent);
    if (!isCurrent()) return;
    const { isFinished, queue, index } = this.state;
    if (isFinished) return this.finishSession();
    if (queue.length - index <= few) await this.topUpQueue(isCurrent);
    await this.refreshQueuedCount(isCurrent);
  }

  /** The card is back at once. Its review may be on its way, so that the server has to be waited for. */
  async undoLastGrade(): Promise<void> {
    const isCurrent = this.currentSession();
    await this.storing; // it is that grade which is meant
    const before = this.state;
    const { lastGraded } = before;
    if (!isCurrent() || !lastGraded) return;
    const { clock } = this.ref.read(reviewLineProvider);
    if (!canUndoNow(before, clock.now())) {
      this.state = steps.undoCameTooLate(before);
      return;
    }
    this.state = steps.gradeTakenBack(before, lastGraded);
    const undoing = unlessStoreFails(this.reviews.undoReview(lastGraded));
    this.undoing = undoing.then((outcome = 'unavailable') => {
      if (!isCurrent()) return;
      this.state = steps.undoAnswered(this.state, before, outcome, this.ref.read(isOffline));
    });
    await this.undoing;
    await this.refreshQueuedCount(isCurrent);
  }

  /** Done at once for the learner; nobody has to wait for the rest. */
  async finishSession(): Promise<void> {
    const isCurrent = this.currentSession();
    this.change({ isRevealed: false, isFinished: true });
    await unlessStoreFails(this.reviews.syncNowIfAvailable());
    await this.refreshQueuedCount(isCurrent);
  }

  /**
   * For who leaves: false when a grade could not be stored `since` they began to, and its card is back. A slow
   * store holds nobody.
   */
  async hasKeptGrades(since: ReviewSessionState): Promise<boolean> {
    const { clock } = this.ref.read(reviewLineProvider);
    await inTime(clock, this.storing);
    return this.ref.alive && this.state.lost === since.lost;
  }

  /** The end comes when all is stored. A card whose grade cannot be comes back. */
  private async gradeCard(
    item: StudyCard,
    grade: ReviewGrade,
    record: Recorder,
    isCurrent: IsCurrent,
  ): Promise<void> {
    await this.undoing; // it may be about this very card
    if (!isCurrent()) {
      await record(); // who has left by now has graded all the same
      return;
    }
    const before = this.state;
    if (currentCardOf(before) !== item) return;
    const { review, next } = isLastKnown(before)
      ? await this.gradeLast(record, isCurrent)
      : await this.gradeAndShowNext(grade, record, isCurrent);
    await this.goOn(isCurrent, () => {
      const isNextShown = this.state.turn !== before.turn;
      const graded = isNextShown ? this.state : steps.cardGraded(this.state, grade, next);
      if (review === undefined) return steps.gradeLost(graded, before);
      const stored = steps.reviewStored(graded, item, review, next.notice);
      return steps.rollDayWindow(stored, this.now);
    });
  }

  /** Who sees the last card leave may close the page: it stays until its grade is safe. */
  private async gradeLast(record: Recorder, isCurrent: IsCurrent) {
    const recording = record();
    this.change({ isEnding: true });
    const review = await recording;
    if (isCurrent() && review !== undefined) this.change({ leaving: this.state.index });
    return { review, next: await this.nextCard(isCurrent) };
  }

  /** Any other card leaves at once. Whoever leaves the page before the next one was found has graded all the same. */
  private async gradeAndShowNext(grade: ReviewGrade, record: Recorder, isCurrent: IsCurrent) {
    const next = await this.nextCard(isCurrent);
    if (!isCurrent()) return { review: await record(), next };
    const hasNext = next.index < this.state.queue.length;
    if (hasNext) this.state = steps.cardGraded(this.state, grade, next);
    const [review] = await Promise.all([
      record(),
      new Promise<void>(whenDrawn), // what the review brings would hold up the next card
    ]);
    return { review, next };
  }

  /** For this learner, whoever is here when it runs. It gives undefined when the device could not keep the grade. */
  private recorder(item: StudyCard, grade: ReviewGrade): Recorder {
    const { reviews, sessionId } = this;
    const { mode, scheduler } = this.state;
    const given = { grade, mode, scheduler, sessionId };
    return () => unlessStoreFails(reviews.recordGrade(item, given));
  }

  private async nextCard(isCurrent: IsCurrent): Promise<NextCard> {
    await this.preparing;
    return this.state.next ?? this.findNextCard(isCurrent);
  }

  /** The end comes with what it offers: a button that changes its meaning would lead elsewhere. */
  private async goOn(isCurrent: IsCurrent, step: () => ReviewSessionState): Promise<void> {
    if (!isCurrent()) return;
    const next = step();
    if (!next.isFinished) {
      this.state = next;
      return;
    }
    const hasMore = await this.findsMore(next);
    if (isCurrent()) this.state = step().copy({ hasMore });
  }

  private async prepareNextCard(isCurrent: IsCurrent): Promise<void> {
    const { turn } = this.state;
    const next = await this.findNextCard(isCurrent);
    if (isCurrent() && this.state.turn === turn) this.change({ next });
  }

  /** The card on top was looked up before its turn: it may have been deleted or paused since. */
  private async passOverMissingCard(isCurrent: IsCurrent): Promise<void> {
    const { index, turn, isFinished } = this.state;
    if (!isCurrent() || isFinished) return;
    const found = await this.findNextCard(isCurrent, index);
    const isUnseen = this.state.turn === turn && !this.state.isRevealed;
    if (isUnseen && found.index !== index)
      await this.goOn(isCurrent, () => steps.cardPassedOver(this.state, found));
  }

  /** Behind the last card more are looked for. */
  private async findNextCard(isCurrent: IsCurrent, from = this.state.index + 1): Promise<NextCard> {
    const find = () => findNextCard(this.state.queue, from, this.reviews.findCardRow);
    const next = await find();
    if (!isCurrent() || next.index < this.state.queue.length) return next;
    await this.topUpQueue(isCurrent);
    return find();
  }

  private async topUpQueue(isCurrent: IsCurrent): Promise<void> {
    const { deck, mode, queue } = this.state;
    if (mode !== 'scheduled' || queue.length >= longestQueue) return;
    const looking = this.queues.buildLocalSessionQueue(deck, steps.newBudgetOf(this.state));
    const found = await unlessStoreFails(looking);
    if (found && isCurrent()) this.state = steps.queueGrown(this.state, found.items);
  }

  /** What was forgotten early in a long session is due again at its end. */
  private async findsMore(state: ReviewSessionState): Promise<boolean> {
    const { deck, mode } = state;
    if (mode === 'cram') return true;
    const budget = steps.newBudgetOf(state);
    const isReverseWanted = this.request?.reverseEnabled;
    return !!(await unlessStoreFails(this.queues.hasMore(deck, budget, isReverseWanted)));
  }

  private async refreshQueuedCount(isCurrent: IsCurrent): Promise<void> {
    const counts = await unlessStoreFails(this.reviews.countUnsentWork());
    if (counts && isCurrent()) this.state = steps.workCounted(this.state, counts);
  }

  private currentSession(): IsCurrent {
    const { ref, sessions } = this;
    return () => ref.alive && sessions === this.sessions;
  }

  private get now(): Time {
    return this.ref.read(reviewLineProvider).now();
  }

  private get queues(): QueueRepository {
    return this.ref.read(queueRepositoryProvider);
  }

  private get reviews(): ReviewRepository {
    return this.ref.read(reviewRepositoryProvider);
  }
}

/** One for each page: who looks a word up may go on from there and begin a session on another page. */
export const reviewSessionControllerProvider = family(
  'reviewSessionControllerProvider',
  controller(() => new ReviewSessionController()),
);
export type ReviewSession = ReturnType<typeof reviewSessionControllerProvider>;
