import { provider } from '../../../core/account/provider';
import type { CardRow } from '../../../core/data/tables/schema';
import type { UndoOutcome } from '../../../core/models/flashcards';
import { inTime } from '../../../core/platform/in-time';
import { reviewLineProvider, type ReviewLine } from '../data/review-line';
import type { GradedReview, StudyCard } from '../types';
import { recordGrade, type GivenGrade } from './grading';
import { undoReview } from './undo';

export interface UnsentWork {
  /** They wait for a connection. */
  readonly queuedReviews: number;
  /** Of whatever kind. */
  readonly refusedWrites: number;
}

/** What a session does to the cards of its learner. */
export class ReviewRepository {
  constructor(private readonly line: ReviewLine) {}

  recordGrade = ({ card }: StudyCard, given: GivenGrade): Promise<GradedReview | null> =>
    recordGrade(this.line, card, given);

  undoReview = (graded: GradedReview): Promise<UndoOutcome> => undoReview(this.line, graded);

  /** The card as it is by now; null when it is gone. */
  findCardRow = ({ card: { kind, entityKey } }: StudyCard): Promise<CardRow | null> => {
    const { store, ownerId: userId } = this.line;
    return store.findCard({ userId, kind, entityKey });
  };

  /** What is just being sent is not worth a word. */
  async countUnsentWork(): Promise<UnsentWork> {
    const { store, ownerId, clock, engine } = this.line;
    if (engine) await inTime(clock, engine.pushed());
    return {
      queuedReviews: await store.countUnsettledReviews(ownerId),
      refusedWrites: engine?.status.snapshot.failed ?? 0,
    };
  }

  async syncNowIfAvailable(): Promise<void> {
    await this.line.engine?.syncNow();
  }
}

export const reviewRepositoryProvider = provider(
  'reviewRepositoryProvider',
  (ref) => new ReviewRepository(ref.watch(reviewLineProvider)),
);
