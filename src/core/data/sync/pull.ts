import { SyncScope } from '../../models/sync';
import { ApiFailure } from '../../network/failure';
import { logger } from '../../platform/log';
import type { LearnerLine } from './learner-line';
import { ConflictReport, SyncPullOutcome } from './outcomes';
import { fetchPullPage, type SyncPullPage } from './pull-protocol';
import { readPulledRows } from './pulled-rows';

const log = logger('velunkora.sync');

/** How many pages of a scope are fetched at once. The rest waits for the next pull. */
const mostPages = 40;

/** Fetches what has changed, scope after scope. A failure ends it; what has arrived stays. */
export async function pullScopes(
  line: LearnerLine,
  scopes: readonly SyncScope[],
): Promise<SyncPullOutcome> {
  let total = new SyncPullOutcome({});
  for (const scope of scopes) {
    const pulled = await pullScope(line, scope);
    total = sum(total, pulled);
    if (pulled.failure) break;
  }
  if (!total.report.isEmpty) log.info(`pull applied ${total.report}`);
  return total;
}

async function pullScope(line: LearnerLine, scope: SyncScope): Promise<SyncPullOutcome> {
  const stored = await line.store.readSyncCursor(line.userId, scope);
  let cursor = stored?.cursor ?? null;
  let total = new SyncPullOutcome({});
  while (total.pages < mostPages) {
    const answer = await fetchPullPage(line.api, scope, cursor, line.isWanted);
    if (answer.is === 'Err') return total.copy({ failure: answer.failure });
    if (!line.isWanted()) return total.copy({ failure: ApiFailure.cancelled() });
    const page = answer.value;
    const report = await applyPulledPage(line, scope, page);
    const { serverTime, hasMore } = page;
    total = sum(total, new SyncPullOutcome({ report, pages: 1, serverTime }));
    if (!hasMore) return total;
    ({ cursor } = page);
  }
  return total.copy({ hasMore: true });
}

async function applyPulledPage(
  { store, userId, clock }: LearnerLine,
  scope: SyncScope,
  page: SyncPullPage,
): Promise<ConflictReport> {
  const { rows, ignored, malformed } = readPulledRows(page, userId);
  const { cursor, hasMore, serverTime } = page;
  const next = { userId, scope, cursor, hasMore, serverTime, lastPulledAt: clock.now() };
  const overPendingEvent = await store.applyPulledRows(userId, rows, next);
  const report = new ConflictReport({
    adopted: rows.changed.length,
    removed: rows.removed.length,
    overPendingEvent,
    ignored,
    malformed,
  });
  if (!report.isEmpty) log.fine(`pull page applied ${report}`);
  return report;
}

const sum = (first: SyncPullOutcome, second: SyncPullOutcome): SyncPullOutcome =>
  new SyncPullOutcome({
    report: first.report.plus(second.report),
    pages: first.pages + second.pages,
    hasMore: first.hasMore || second.hasMore,
    serverTime: second.serverTime ?? first.serverTime,
    failure: second.failure,
  });
