import type { CardInsert } from '../tables/schema';
import type { CardSchedule, NewReview } from './card-store';

export const noon = Date.UTC(2026, 4, 1, 12);
export const day = 86_400_000;

/** A word of the learner u1, due at noon. */
export const wordCard = (wordId = 7) =>
  ({
    userId: 'u1',
    kind: 'word',
    entityKey: `${wordId}:jp_to_en`,
    wordId,
    direction: 'jp_to_en',
    source: 'lesson',
    collectedAt: noon,
    state: 'new_',
    due: noon,
    serverUpdatedAt: noon,
  }) satisfies CardInsert;

export const reviewOf = (
  { userId, kind, entityKey }: CardInsert,
  clientMutationId: string,
  occurredAt = noon,
): NewReview => ({ userId, kind, entityKey, clientMutationId, grade: 'good', occurredAt });

export const scheduleAfter = (now: number, reps = 1): CardSchedule => ({
  state: 'review',
  stepIndex: 0,
  due: now + day,
  intervalDays: 1,
  easeFactor: 2.5,
  reps,
  lapses: 0,
  stability: 2.3,
  difficulty: null,
  lastReviewAt: now,
});

export const changeOf = ({ userId, clientMutationId, occurredAt }: NewReview) => ({
  userId,
  clientMutationId,
  kind: 'review.word',
  method: 'POST',
  path: '/api/sync/push',
  payload: '{}',
  createdAt: occurredAt,
});
