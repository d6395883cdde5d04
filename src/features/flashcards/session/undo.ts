import { ignoreData } from '../../../core/network/client';
import type { Duration, Time } from '../../../core/records/time';
import { pullCardsAnew } from '../data/pull-cards';
import type { ReviewLine } from '../data/review-line';
import type { GradedReview } from '../types';

/** What undoing the last review achieved. */
export type UndoOutcome = 'withdrawnLocally' | 'revertedOnServer' | 'expired' | 'unavailable';

export const undoWindow: Duration = 10 * 60_000;

/** The server tells its time in whole seconds, so that the device's idea of it moves a little. */
const clockError: Duration = 2000;

export const canUndoAt = ({ mode, gradedAt }: GradedReview, now: Time): boolean =>
  mode === 'scheduled' && now - gradedAt < undoWindow;

/** Takes a grade back where it is: on this device, or from the server when that has it already. */
export async function undoReview(line: ReviewLine, graded: GradedReview): Promise<UndoOutcome> {
  const { clock, now, store, engine } = line;
  if (!canUndoAt(graded, clock.now())) return 'expired';
  const withdraw = () =>
    store.withdrawLocalReview(graded.clientMutationId, graded.previousRow, now());
  let found = await withdraw();
  if (found === 'mayHaveArrived' && engine) {
    // It is on its way, or was sent without an answer: only the server can tell, however long it takes.
    await sentAndAnswered(engine);
    found = await withdraw();
  }
  if (found === 'mayHaveArrived') return 'unavailable';
  return found === 'hasArrived' ? revertOnServer(line, graded) : 'withdrawnLocally';
}

async function sentAndAnswered(engine: NonNullable<ReviewLine['engine']>): Promise<void> {
  await engine.pushed();
  await engine.pushOutbox();
  await engine.pushed(); // another push may have begun in between
}

async function revertOnServer(
  line: ReviewLine,
  { clientMutationId, previousRow }: GradedReview,
): Promise<UndoOutcome> {
  const { api, store } = line;
  // Refused, and then thrown away by the learner.
  const review = await store.findReview(clientMutationId);
  if (review?.rejectedReason) return 'withdrawnLocally';
  // An earlier request may have arrived and only its answer been lost. And a server that goes by the
  // order of reviews, not by the name, must not be asked when another device has gone on since.
  // Without a connection nobody knows: the card here may be from before the review.
  if (!(await pullCardsAnew(line))) return 'unavailable';
  const { userId, kind, entityKey, reps, lastReviewAt, due } = previousRow;
  const card = await store.findCard({ userId, kind, entityKey });
  // A review that a wrong clock has dated back may have changed nothing but the count.
  const isAsBefore = card?.lastReviewAt === lastReviewAt && card.due === due && card.reps === reps;
  if (isAsBefore) return 'revertedOnServer';
  if (review && (await hasLaterReview(line, review.occurredAt))) return 'expired';
  const answer = await api.postJson('/api/flashcard/undo', ignoreData, { clientMutationId });
  if (answer.is === 'Err') return answer.failure.is === 'notFound' ? 'expired' : 'unavailable';
  await pullCardsAnew(line);
  return 'revertedOnServer';
}

async function hasLaterReview({ store, ownerId }: ReviewLine, time: Time): Promise<boolean> {
  const later = await store.selectCards(ownerId, { reviewedAfter: time + clockError });
  return later.length > 0;
}
