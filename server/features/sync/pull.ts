import type {
  PulledChange,
  PulledTombstone,
  SyncPullPage,
} from '../../../src/core/data/sync/pull-protocol';
import { isoText } from '../../../src/core/records/time';
import { textOf, type Told } from '../../shared/reply';
import type { SharedRow, Study } from '../../study/study';

/** The cursor of a new device that has what is due, and now gets everything. */
const fromTheStart = 'all';

/** What has changed since a device was told last. A new one with much to fetch gets first what is due. */
export function pageAfter(study: Study, scopes: readonly string[], since: string, size: number) {
  const changed = study.changedSince(scopes, Number(since) || 0);
  const isNew = !Number(since) && since !== fromTheStart;
  const due = isNew && changed.length > size ? dueAfter(changed, since) : [];
  if (due.length === 0) {
    const page = changed.slice(0, size);
    return pageOf(page, String(page.at(-1)?.version ?? since), changed.length > size);
  }
  const page = due.slice(0, size);
  return pageOf(page, due.length > size ? `due ${page.at(-1)?.version}` : fromTheStart, true);
}

function dueAfter(rows: readonly SharedRow[], since: string): readonly SharedRow[] {
  const told = Number(/^due (\d+)$/.exec(since)?.[1] ?? 0);
  const now = isoText(Date.now());
  return rows.filter(({ version, data }) => {
    const isReviewed = data !== null && data.state !== 'new';
    return version > told && isReviewed && data.due !== undefined && textOf(data.due) <= now;
  });
}

const pageOf = (
  page: readonly SharedRow[],
  cursor: string,
  hasMore: boolean,
): Told<SyncPullPage> => ({
  changes: page.flatMap(({ scope, id, updatedAt, data }): readonly Told<PulledChange>[] =>
    data ? [{ scope, id, updatedAt, data }] : [],
  ),
  tombstones: page.flatMap(
    ({ scope, id, updatedAt, data }): readonly Told<PulledTombstone, 'deletedAt'>[] =>
      data ? [] : [{ scope, id, deletedAt: updatedAt }],
  ),
  cursor,
  hasMore,
  serverTime: new Date().toISOString(),
});
