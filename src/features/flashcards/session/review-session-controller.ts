import { provider } from '../../../core/account/provider';
import { StorageError } from '../../../core/data/database/storage-error';
import { newUuid } from '../../../core/data/uuid';
import type { ReviewGrade } from '../../../core/models/flashcards';
import { logger } from '../../../core/platform/log';
import type { Time } from '../../../core/records/time';
import { controller, Notifier } from '../../../core/state/notifier';
import { reviewLineProvider } from '../data/review-line';
import { unlessStoreFails } from '../data/unless-store-fails';
import type { ReviewLaunchRequest } from '../types';
import { findNextCard, type NextCard } from './next-card';
import { queueRepositoryProvider, type QueueRepository } from './queue-repository';
import { reviewRepositoryProvider, type ReviewRepository } from './review-repository';
import { canUndoNow, currentCardOf, ReviewSessionState } from './review-session-state';
import * as steps from './session-steps';

const log = logger('velunkora.flashcards');

/** With so few cards left, more are looked for. */
const few = 5;

/** False once another session has begun, or another learner has come. */
type IsCurrent = () => boolean;

/** Runs one session after another, as long as somebody looks. */
export class ReviewSessionController extends Notifier<ReviewSessionState> {
  /** Goes with every review, so that the server can tell what belongs together. */
  private readonly sessionId = newUuid();
  private request: ReviewLaunchRequest | null = null;
  private sessions = 0;
  private hasAskedForMore = false;
  /** A grade is being stored. Not part of the state: nothing is drawn for it. */
  private isSubmitting = false;
  /** What the learner has taken back, until the server has done so too. */
  private undoing: Promise<void> = Promise.resolve();
  /** Looked up while the learner looks at the answer. */
  private next: Promise<NextCard> | null = null;

  build(): ReviewSessionState {
    this.ref.watch(reviewLineProvider);
    return new ReviewSessionState({});
  }

  async startSession(request: ReviewLaunchRequest): Promise<void> {
    this.sessions++;
    this.request = request;
    this.hasAskedForMore = false;
    this.isSubmitting = false;
    const isCurrent = this.currentSession();
    this.state = steps.sessionStarted(request, this.now);
    try {
      const loaded = await this.queues.loadSessionQueue(request, steps.newBudgetOf(this.state));
      if (isCurrent()) this.state = steps.queueLoaded(this.state, loaded, request.leadCardKey);
    } catch (error) {
      log.warning('the cards could not be read', error);
      const failure = error instanceof StorageError ? error.problem : 'failed';
      if (isCurrent()) this.state = this.state.copy({ isLoading: false, failure });
    }
    await this.refreshQueuedCount(isCurrent);
  }

  /** Goes on with the next cards, and with what is left of today's new ones. */
  async reviewMore(): Promise<void> {
    const { allowance: newCardAllowance, grammarAllowance } = this.state;
    if (!this.request) return;
    const left = { newCardAllowance, grammarAllowance, leadCardKey: null };
    await this.startSession(this.request.copy(left));
  }

  revealCard(): void {
    const { queue, index, isRevealed } = this.state;
    if (isRevealed || !currentCardOf(this.state)) return;
    this.state = this.state.copy({ isRevealed: true });
    this.next = findNextCard(queue, index + 1, this.reviews.findCardRow);
  }

  setSwipeToGrade(swipeToGrade: boolean): void {
    this.state = this.state.copy({ swipeToGrade });
  }

  clearSessionNotice(): void {
    this.state = this.state.copy({ notice: null });
  }

  /** False when it was given too early: before the answer, or while another one is stored. */
  canGrade(): boolean {
    return this.state.isRevealed && currentCardOf(this.state) !== null && !this.isSubmitting;
  }

  async grade(grade: ReviewGrade): Promise<void> {
    const item = currentCardOf(this.state);
    if (!item || !this.next || !this.canGrade()) return;
    const isCurrent = this.currentSession();
    this.isSubmitting = true;
    this.clearSessionNotice();
    await this.undoing; // it may be about this very card
    const { mode, scheduler } = this.state;
    const given = { grade, mode, scheduler, sessionId: this.sessionId };
    const isShown = currentCardOf(this.state) === item;
    const review = isShown && (await unlessStoreFails(this.reviews.recordGrade(item, given)));
    if (!isCurrent()) return;
    if (review === undefined || review === false) {
      this.isSubmitting = false;
      return;
    }
    const counted = () =>
      steps.rollDayWindow(steps.cardGraded(this.state, item, grade, review), this.now);
    await this.advanceAfterGrade(counted, await this.next, isCurrent);
  }

  /** The card is back at once. Its review may be on its way, so that the server has to be waited for. */
  async undoLastGrade(): Promise<void> {
    const { state: before, isSubmitting } = this;
    const { lastGraded } = before;
    if (!lastGraded || isSubmitting) return;
    const { clock } = this.ref.read(reviewLineProvider);
    if (!canUndoNow(before, clock.now())) {
      this.state = steps.undoCameTooLate(before);
      return;
    }
    const isCurrent = this.currentSession();
    this.state = steps.gradeTakenBack(before, lastGraded);
    const undoing = unlessStoreFails(this.reviews.undoReview(lastGraded));
    this.undoing = undoing.then((outcome = 'unavailable') => {
      if (isCurrent()) this.state = steps.undoAnswered(this.state, before, outcome);
    });
    await this.undoing;
    await this.refreshQueuedCount(isCurrent);
  }

  /** Done at once for the learner; nobody has to wait for the rest. */
  async finishSession(): Promise<void> {
    const isCurrent = this.currentSession();
    this.state = this.state.copy({ isRevealed: false, isFinished: true });
    await unlessStoreFails(this.reviews.syncNowIfAvailable());
    await this.refreshQueuedCount(isCurrent);
  }

  /** The graded card stays on the screen until the next one is known. */
  private async advanceAfterGrade(
    counted: () => ReviewSessionState,
    next: NextCard,
    isCurrent: IsCurrent,
  ): Promise<void> {
    if (next.index === this.state.queue.length) await this.topUpQueue(counted(), isCurrent);
    if (!isCurrent()) return;
    this.state = steps.nextCardShown(counted(), next);
    this.isSubmitting = false;
    if (!currentCardOf(this.state)) return this.finishSession();
    if (this.state.queue.length - next.index <= few) await this.topUpQueue(this.state, isCurrent);
    await this.refreshQueuedCount(isCurrent);
  }

  private async topUpQueue(state: ReviewSessionState, isCurrent: IsCurrent): Promise<void> {
    const { deck, mode } = state;
    if (mode !== 'scheduled') return;
    // Of use when the queue runs low again; nobody waits for it.
    if (!this.hasAskedForMore) void unlessStoreFails(this.queues.refreshStudyContent(deck));
    this.hasAskedForMore = true;
    const looking = this.queues.buildLocalSessionQueue(deck, steps.newBudgetOf(state));
    const found = await unlessStoreFails(looking);
    if (found && isCurrent()) this.state = steps.queueGrown(this.state, found.items);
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

export const reviewSessionControllerProvider = provider(
  'reviewSessionControllerProvider',
  controller(() => new ReviewSessionController()),
  { auto: true },
);
