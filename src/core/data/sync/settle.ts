import { ApiFailure } from '../../network/failure';
import type { Time } from '../../records/time';
import type { SettledChange } from '../stores/settled-changes';
import type { OutboxEntry } from '../tables/schema';
import type { LearnerLine } from './learner-line';
import { newWordsOf } from './new-words';
import { SyncPushOutcome } from './outcomes';
import { SentWords } from './sent-words';
import { workDays } from './work-days';

interface Settled extends Pick<SettledChange, 'is' | 'reason'> {
  readonly row: OutboxEntry;
}

export const settled = (
  row: OutboxEntry,
  is: SettledChange['is'],
  reason: string | null = null,
): Settled => ({ row, is, reason });

export async function settle(
  line: LearnerLine,
  changes: readonly Settled[],
  at: Time,
): Promise<SyncPushOutcome> {
  const { store, api, clock, own, isWanted, onTaken } = line;
  if (!isWanted()) return new SyncPushOutcome({ failure: ApiFailure.cancelled() });
  // First, as then they are gone from the outbox.
  const taken = changes.filter(({ is }) => is === 'accepted').map(({ row }) => row);
  onTaken(workDays(taken, api));
  new SentWords(own).note(await newWordsOf(line, taken), clock.now());
  if (changes.length > 0) await store.settleOutbox(changes.map(changeOf), at);
  const count = (is: SettledChange['is']) => changes.filter((one) => one.is === is).length;
  return new SyncPushOutcome({ accepted: count('accepted'), rejected: count('refused') });
}

const changeOf = ({ row: { id, clientMutationId }, is, reason }: Settled): SettledChange => ({
  id,
  clientMutationId,
  is,
  reason,
});
