import { family } from '../../records/family';
import {
  flag,
  initial,
  int,
  optional,
  text,
  time,
  unlabelled,
  type OneOf,
} from '../../records/kinds';
import { record } from '../../records/record';
import type { OutboxEntry } from '../tables/schema';

/** What the learner may want to know about changes on their way. */
export class SyncStatusSnapshot extends record('SyncStatusSnapshot', {
  pending: initial(int, 0),
  /** Those among the pending that the server could not take, again and again. */
  late: initial(int, 0),
  sending: initial(int, 0),
  failed: initial(int, 0),
  /** Some could not be sent at once: until they have arrived, the server tells how it was before them. */
  isServerBehind: initial(flag, false),
  lastSyncedAt: optional(time),
  serverTime: optional(time),
  /** The server has more than was fetched at once. */
  partial: initial(flag, false),
  pulling: initial(flag, false),
}) {
  toString() {
    const counts = `pending: ${this.pending}, sending: ${this.sending}, failed: ${this.failed}`;
    return `SyncStatusSnapshot(${counts}, partial: ${this.partial})`;
  }
}

/** Zero once the server has everything. */
export const waitingIn = (status: SyncStatusSnapshot | null): number =>
  (status?.pending ?? 0) + (status?.sending ?? 0);

export const SyncStatus = family('SyncStatus', {
  failed: { count: unlabelled(int) },
  sending: { count: unlabelled(int) },
  late: { count: unlabelled(int) },
  pending: { count: unlabelled(int) },
  synced: {},
});
export type SyncStatus = OneOf<typeof SyncStatus>;

/** The one thing worth saying: what went wrong comes before what is under way. */
export function syncStatusOf(snapshot: SyncStatusSnapshot | null): SyncStatus {
  const { failed = 0, sending = 0, late = 0, pending = 0 } = snapshot ?? {};
  if (failed > 0) return SyncStatus.failed({ count: failed });
  if (sending > 0) return SyncStatus.sending({ count: sending });
  if (late > 0) return SyncStatus.late({ count: late });
  return pending > 0 ? SyncStatus.pending({ count: pending }) : SyncStatus.synced();
}

/** A change that the server has refused, or fails over. */
export class QueuedWrite extends record('QueuedWrite', {
  id: int,
  clientMutationId: text,
  kind: text,
  createdAt: time,
  attempts: int,
  lastError: optional(text),
}) {}

export const queuedWriteOf = ({
  id,
  clientMutationId,
  kind,
  createdAt,
  attempts,
  lastError,
}: OutboxEntry): QueuedWrite =>
  new QueuedWrite({ id, clientMutationId, kind, createdAt, attempts, lastError });
