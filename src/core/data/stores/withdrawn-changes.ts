import { cardKindOfChange, cardKinds } from '../../models/card-kinds';
import type { SyncScope } from '../../models/sync';
import type { Time } from '../../records/time';
import type { Database } from '../database/database';
import { outboxEntries, type CardRow, type OutboxEntry } from '../tables/schema';
import { findCard, settleLocalReview, upsertCards } from './card-store';
import { forgetSyncCursor } from './cursor-store';
import { listLateOutbox, listRejectedOutbox } from './outbox-store';

/** What was found of a change that is to be taken back. */
type Withdrawal = 'withdrawn' | 'refused' | 'mayHaveArrived' | 'hasArrived';

/**
 * Takes a change back that the server does not have. One that was sent without an answer stays:
 * only the next push can tell whether it has arrived.
 */
export function withdrawOutboxEntry(db: Database, clientMutationId: string): Withdrawal {
  const entry = outboxEntries.find(db, { clientMutationId });
  if (!entry) return 'hasArrived';
  const isRefused = entry.status === 'rejected';
  if (!isRefused && entry.lastAttemptAt !== null) return 'mayHaveArrived';
  outboxEntries.delete(db, { id: entry.id });
  return isRefused ? 'refused' : 'withdrawn';
}

/** Takes a scheduled review back. `before` is its card as it was. */
export function withdrawLocalReview(
  db: Database,
  clientMutationId: string,
  before: CardRow,
  now: Time,
): Withdrawal {
  const found = withdrawOutboxEntry(db, clientMutationId);
  if (found === 'mayHaveArrived' || found === 'hasArrived') return found;
  settleLocalReview(db, clientMutationId, now, 'undone.before_send');
  // A pull since then has brought the server's card, which never had this review.
  const { id: _, ...row } = before;
  const { userId, kind, entityKey, serverUpdatedAt } = row;
  const present = findCard(db, { userId, kind, entityKey });
  if (present?.serverUpdatedAt === serverUpdatedAt) upsertCards(db, [row]);
  return found;
}

/**
 * Throws one change away that was refused or is late, or all that were refused. The server's cards come
 * back with the next pull.
 */
export function discardOutbox(
  db: Database,
  userId: string,
  now: Time,
  id: number | null = null,
): readonly OutboxEntry[] {
  const refused = listRejectedOutbox(db, userId);
  const discarded =
    id === null
      ? refused
      : [...refused, ...listLateOutbox(db, userId)].filter((entry) => entry.id === id);
  for (const entry of discarded) {
    settleLocalReview(db, entry.clientMutationId, now, 'discarded');
    outboxEntries.delete(db, { id: entry.id });
    const scope = scopeOf(entry);
    if (scope) forgetSyncCursor(db, userId, scope);
  }
  return discarded;
}

/** Where the server keeps what the change was about. */
function scopeOf({ kind }: Pick<OutboxEntry, 'kind'>): SyncScope | null {
  if (['collection.pause', 'collection.reset'].includes(kind)) return 'wordCards';
  const cardKind = cardKindOfChange(kind);
  return cardKind && cardKinds[cardKind].scope;
}
