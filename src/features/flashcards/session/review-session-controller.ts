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
import { currentCardOf, ReviewSessionState } from './review-session-state';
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

  build(): ReviewSessionState {
    this.ref.watch(reviewLineProvider);
    return new ReviewSessionState({});
  }

  async startSession(request: ReviewLaunchRequest): Promise<void> {
    this.sessions++;
    this.request = request;
    this.hasAskedForMore = false;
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
    const { allowance: newCardAllowance } = this.state;
    if (!this.request) return;
    await this.startSession(this.request.copy({ newCardAllowance, leadCardKey: null }));
  }

  revealCard(): void {
    if (currentCardOf(this.state)) this.state = this.state.copy({ isRevealed: true });
  }

  setSwipeToGrade(swipeToGrade: boolean): void {
    this.state = this.state.copy({ swipeToGrade });
  }

  clearSessionNotice(): void {
    this.state = this.state.copy({ notice: null });
  }

  async grade(grade: ReviewGrade): Promise<void> {
    const { isRevealed, isSubmitting, mode, scheduler } = this.state;
    const item = currentCardOf(this.state);
    if (!item || !isRevealed || isSubmitting) return;
    const isCurrent = this.currentSession();
    this.state = this.state.copy({ isSubmitting: true, notice: null });
    const given = { grade, mode, scheduler, sessionId: this.sessionId };
    // Both at once: the next card shall be there when the grade is safe.
    const { queue, index } = this.state;
    const next = findNextCard(queue, index + 1, this.reviews.findCardRow);
    const review = await unlessStoreFails(this.reviews.recordGrade(item, given));
    if (!isCurrent()) return;
    if (review === undefined) {
      this.state = this.state.copy({ isSubmitting: false });
      return;
    }
    const counted = () =>
      steps.rollDayWindow(steps.cardGraded(this.state, item, grade, review), this.now);
    await this.advanceAfterGrade(counted, await next, isCurrent);
  }

  async undoLastGrade(): Promise<void> {
    const { lastGraded, isSubmitting } = this.state;
    if (!lastGraded || isSubmitting) return;
    const isCurrent = this.currentSession();
    this.state = this.state.copy({ isSubmitting: true });
    const outcome = await unlessStoreFails(this.reviews.undoReview(lastGraded));
    if (!isCurrent()) return;
    this.state = steps.undoAnswered(this.state, lastGraded, outcome ?? 'unavailable');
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
