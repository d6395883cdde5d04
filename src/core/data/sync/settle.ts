import { ApiFailure } from '../../network/failure';
import type { Time } from '../../records/time';
import type { SettledChange } from '../stores/outbox-store';
import type { OutboxEntry } from '../tables/schema';
import type { LearnerLine } from './learner-line';
import { SyncPushOutcome } from './outcomes';

export const settled = (
  { id, clientMutationId }: OutboxEntry,
  is: SettledChange['is'],
  reason: string | null = null,
): SettledChange => ({ id, clientMutationId, is, reason });

export async function settle(
  { store, isWanted }: LearnerLine,
  changes: readonly SettledChange[],
  at: Time,
): Promise<SyncPushOutcome> {
  if (!isWanted()) return new SyncPushOutcome({ failure: ApiFailure.cancelled() });
  if (changes.length > 0) await store.settleOutbox(changes, at);
  const count = (is: SettledChange['is']) => changes.filter((one) => one.is === is).length;
  return new SyncPushOutcome({ accepted: count('accepted'), rejected: count('refused') });
}
