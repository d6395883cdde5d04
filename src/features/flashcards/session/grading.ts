import { studyChange } from '../../../core/data/outbox/queued-change';
import { cardIdentityJson } from '../../../core/data/stores/card-identity';
import type { NewOutboxEntry } from '../../../core/data/stores/outbox-store';
import { noteOfReview } from '../../../core/data/sync/new-words';
import type { CardRow } from '../../../core/data/tables/schema';
import { cardKinds } from '../../../core/models/card-kinds';
import type { ReviewGrade } from '../../../core/models/flashcards';
import type { JsonObject } from '../../../core/records/json/values';
import type { Time } from '../../../core/records/time';
import { canBePaused } from '../data/review-decks';
import type { ReviewLine } from '../data/review-line';
import { applyReview } from '../scheduler/apply-review';
import { cardScheduleOf } from '../scheduler/card-schedule';
import type { SchedulerConfig } from '../scheduler/scheduler-config';
import type { GradedReview, ReviewMode } from '../types';

/** A grade, and the session in which it is given. */
export interface GivenGrade {
  readonly grade: ReviewGrade;
  readonly mode: ReviewMode;
  readonly scheduler: SchedulerConfig;
  readonly sessionId: string;
}

type Success = Omit<GradedReview, 'grade' | 'mode' | 'gradedAt'>;

/** Done once the grade is safe on the device; the server learns of it later. Browsing leaves no trace. */
export async function recordGrade(
  line: ReviewLine,
  shown: CardRow,
  given: GivenGrade,
): Promise<GradedReview | null> {
  const { grade, mode } = given;
  if (mode === 'browse') return null;
  const record = mode === 'cram' ? recordCramGrade : recordScheduledGrade;
  const success = await record(line, shown, given, line.now());
  return { grade, mode, gradedAt: line.clock.now(), ...success };
}

/** The store is asked once, and at once: who has seen the card leave may close the page. */
async function recordScheduledGrade(
  line: ReviewLine,
  card: CardRow,
  given: GivenGrade,
  occurredAt: Time,
): Promise<Success> {
  const { scheduler, grade } = given;
  const { userId, kind, entityKey, masteredAt, lastReviewAt: previousAt } = card;
  const change = reviewChange(card, given, occurredAt, noteOfReview(card));
  const { clientMutationId } = change;
  const [before, seed] = [cardScheduleOf(card), `${kind}:${entityKey}`];
  const { schedule, at, leech, mastered } = applyReview(before, scheduler, grade, occurredAt, seed);
  const review = { userId, kind, entityKey, clientMutationId, grade, occurredAt, previousAt };
  const newlyMastered = mastered && masteredAt === null;
  const graded = {
    ...schedule,
    ...(leech && canBePaused(card) && { suspendedAt: at }),
    ...(newlyMastered && { masteredAt: at }),
  };
  const newer = await line.store.storeScheduledGrade(review, graded, change, card);
  // A pull has changed the card while it was on the screen.
  if (newer) return recordScheduledGrade(line, newer, given, occurredAt);
  return { previousRow: card, clientMutationId, leech, newlyMastered };
}

/** Practice: the server counts it, and the card returns when it would have. */
async function recordCramGrade(
  { store }: ReviewLine,
  previousRow: CardRow,
  given: GivenGrade,
  occurredAt: Time,
): Promise<Success> {
  const change = reviewChange(previousRow, given, occurredAt);
  await store.insertOutboxEntry(change);
  const { clientMutationId } = change;
  return { previousRow, clientMutationId, leech: false, newlyMastered: false };
}

const reviewChange = (
  card: CardRow,
  { grade, mode, sessionId }: GivenGrade,
  createdAt: Time,
  note: JsonObject = {},
): NewOutboxEntry => {
  const payload = { ...cardIdentityJson(card), grade, mode, sessionId, ...note };
  return studyChange(card.userId, cardKinds[card.kind].change, payload, createdAt);
};
