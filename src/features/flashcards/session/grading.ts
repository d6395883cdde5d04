import { cardIdentityJson } from '../../../core/data/stores/card-identity';
import type { NewOutboxEntry } from '../../../core/data/stores/outbox-store';
import { syncPushPath } from '../../../core/data/sync/push-protocol';
import type { CardRow } from '../../../core/data/tables/schema';
import { newUuid } from '../../../core/data/uuid';
import type { ReviewGrade, ReviewMode } from '../../../core/models/flashcards';
import { SyncMutationKind, type CardKind } from '../../../core/models/sync';
import type { ReviewLine } from '../data/review-line';
import { applyReview } from '../scheduler/apply-review';
import { cardScheduleOf } from '../scheduler/card-schedule';
import type { SchedulerConfig } from '../scheduler/scheduler-config';
import type { GradedReview } from '../types';

/** A grade, and the session in which it is given. */
export interface GivenGrade {
  readonly grade: ReviewGrade;
  readonly mode: ReviewMode;
  readonly scheduler: SchedulerConfig;
  readonly sessionId: string;
}

/** Done once the grade is safe on the device; the server learns of it later. Browsing leaves no trace. */
export async function recordGrade(
  line: ReviewLine,
  shown: CardRow,
  given: GivenGrade,
): Promise<GradedReview | null> {
  if (given.mode === 'browse') return null;
  const recorded =
    given.mode === 'cram'
      ? await recordCramGrade(line, shown, given)
      : await recordScheduledGrade(line, shown, given);
  line.engine?.kickSync();
  return recorded;
}

async function recordScheduledGrade(
  { store, clock, ownerId }: ReviewLine,
  shown: CardRow,
  given: GivenGrade,
): Promise<GradedReview> {
  const { kind, entityKey } = shown;
  const key = { userId: ownerId, kind, entityKey };
  // A pull may have changed the card while it was on the screen.
  const card = (await store.findCard(key)) ?? shown;
  const graded = gradedReview(card, given, clock.now());
  const { clientMutationId, grade, gradedAt } = graded;
  const before = cardScheduleOf(card);
  const seed = `${kind}:${entityKey}`;
  const { schedule, leech, mastered } = applyReview(before, given.scheduler, grade, gradedAt, seed);
  const review = { ...key, clientMutationId, grade, occurredAt: gradedAt };
  await store.storeScheduledGrade(review, schedule, reviewChange(ownerId, graded, given));
  return { ...graded, leech, newlyMastered: mastered && card.masteredAt === null };
}

/** Practice: the server counts it, and the card returns when it would have. */
async function recordCramGrade(
  { store, clock, ownerId }: ReviewLine,
  card: CardRow,
  given: GivenGrade,
): Promise<GradedReview> {
  const graded = gradedReview(card, given, clock.now());
  await store.insertOutboxEntry(reviewChange(ownerId, graded, given));
  return graded;
}

const gradedReview = (
  previousRow: CardRow,
  { grade, mode }: GivenGrade,
  gradedAt: number,
): GradedReview => ({
  previousRow,
  grade,
  mode,
  clientMutationId: newUuid(),
  gradedAt,
  leech: false,
  newlyMastered: false,
});

const changeKinds = {
  word: 'reviewWord',
  kana: 'reviewKana',
  grammar: 'reviewGrammar',
} as const satisfies Record<CardKind, SyncMutationKind>;

function reviewChange(
  userId: string,
  { previousRow: card, clientMutationId, gradedAt }: GradedReview,
  { grade, mode, sessionId }: GivenGrade,
): NewOutboxEntry {
  return {
    userId,
    clientMutationId,
    kind: SyncMutationKind.wire[changeKinds[card.kind]],
    method: 'POST',
    path: syncPushPath,
    payload: JSON.stringify({ ...cardIdentityJson(card), grade, mode, sessionId }),
    createdAt: gradedAt,
  };
}
