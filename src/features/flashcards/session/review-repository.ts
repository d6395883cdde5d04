import { provider } from '../../../core/account/provider';
import { SentWords } from '../../../core/data/sync/sent-words';
import { sentWorkProvider, type SentWork } from '../../../core/data/sync/sent-work';
import type { CardRow } from '../../../core/data/tables/schema';
import { inTime } from '../../../core/platform/in-time';
import { ownPrefs } from '../../../core/platform/prefs';
import { whenIdle } from '../../../core/platform/when-idle';
import { reviewLineProvider, type ReviewLine } from '../data/review-line';
import type { GradedReview, StudyCard } from '../types';
import { recordGrade, type GivenGrade } from './grading';
import { undoReview, type UndoOutcome } from './undo';

export interface UnsentWork {
  /** They wait for a connection. */
  readonly queuedReviews: number;
  /** Of whatever kind. */
  readonly refusedWrites: number;
}

/** What a session does to the cards of its learner. */
export class ReviewRepository {
  private sending: Promise<void> = Promise.resolve();

  constructor(
    private readonly line: ReviewLine,
    private readonly sentWork: SentWork,
    private readonly sentWords: SentWords,
  ) {}

  /** It is sent when the next card has been drawn: the learner waits for that one. */
  recordGrade = async (
    { card }: Pick<StudyCard, 'card'>,
    given: GivenGrade,
  ): Promise<GradedReview | null> => {
    const recording = recordGrade(this.line, card, given);
    // Not after the answer: the page may close before it.
    if (given.mode === 'scheduled') this.sentWork.noteWork();
    const review = await recording;
    this.sending = whenIdle().then(() => this.line.engine?.kickSync());
    return review;
  };

  undoReview = async (graded: GradedReview): Promise<UndoOutcome> => {
    const outcome = await undoReview(this.line, graded);
    this.sentWork.noteWork();
    if (outcome === 'revertedOnServer') this.sentWords.takeBack(graded.previousRow);
    return outcome;
  };

  /** The card as it is by now; null when it is gone. */
  findCardRow = ({ card: { kind, entityKey } }: StudyCard): Promise<CardRow | null> => {
    const { store, ownerId: userId } = this.line;
    return store.findCard({ userId, kind, entityKey });
  };

  /** What is just being sent is not worth a word. */
  async countUnsentWork(): Promise<UnsentWork> {
    const { store, ownerId, clock, engine } = this.line;
    await inTime(
      clock,
      this.sending.then(() => engine?.pushed()),
    );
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
  (ref) =>
    new ReviewRepository(
      ref.watch(reviewLineProvider),
      ref.watch(sentWorkProvider),
      new SentWords(ref.watch(ownPrefs)),
    ),
);
