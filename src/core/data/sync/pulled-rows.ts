import { cardScopes } from '../../models/card-kinds';
import { logger } from '../../platform/log';
import { FormatError } from '../../records/json/required';
import type { PulledRows } from '../stores/pull-store';
import { syncedScopes } from '../stores/synced-scopes';
import type { PulledChange, PulledTombstone, SyncPullPage } from './pull-protocol';

const log = logger('velunkora.sync');

/** What the page asks for, and how many of its rows mean nothing here or do not read. */
interface ReadPage {
  readonly rows: PulledRows;
  readonly ignored: number;
  readonly malformed: number;
}

type Unread = 'ignored' | 'malformed';

/** Reads every row by itself: one that is damaged does not cost the others. */
export function readPulledRows(page: SyncPullPage, userId: string): ReadPage {
  const changes = page.changes.map((change) => readChange(change, userId));
  const tombstones = page.tombstones.map(readTombstone);
  const changed = changes.filter((one) => typeof one === 'object');
  const removed = tombstones.filter((one) => typeof one === 'object');
  const count = (unread: Unread) =>
    [...changes, ...tombstones].filter((one) => one === unread).length;
  return {
    rows: { changed, removed, cardKeys: [...changed, ...removed].flatMap(cardKeyOf) },
    ignored: count('ignored'),
    malformed: count('malformed'),
  };
}

function readChange({ scope, id, updatedAt, data }: PulledChange, userId: string) {
  const synced = scope && syncedScopes[scope];
  if (!synced) return 'ignored';
  try {
    return { scope, id, row: { userId, serverUpdatedAt: updatedAt, ...synced.read(data) } };
  } catch (error) {
    if (!(error instanceof FormatError)) throw error;
    log.warning(`dropping malformed ${scope} row ${id}: ${error.message.replace(/\.$/, '')}`);
    return 'malformed';
  }
}

function readTombstone({ scope, id }: PulledTombstone) {
  const synced = scope && syncedScopes[scope];
  if (!synced) return 'ignored';
  const key = synced.keyOf(id);
  return key ? { scope, id, key } : 'malformed';
}

const cardKeyOf = ({ scope, id }: PulledTombstone): readonly string[] =>
  cardScopes.some((one) => one === scope) ? [`${scope}:${id}`] : [];
