import { apiFailureCode, letsOthersPass, refusesBatch } from '../../network/consequences';
import { ApiFailure } from '../../network/failure';
import { logger } from '../../platform/log';
import type { OutboxEntry } from '../tables/schema';
import type { LearnerLine } from './learner-line';
import { SyncPushOutcome } from './outcomes';
import {
  buildSyncPushEntry,
  readSyncPushReply,
  type SyncPushEntry,
  type SyncPushReply,
} from './push-batch';
import { syncPushPath } from './push-protocol';
import { sendChanges } from './send-changes';
import { sendEach } from './send-each';
import { settle, settled } from './settle';

const log = logger('velunkora.sync');
const most = 200;

/** Sends all that waits, the oldest first. Whatever is not settled at the end waits again. */
export async function pushPending(
  line: LearnerLine,
  onSending: (count: number) => void,
): Promise<SyncPushOutcome> {
  const { store, userId, clock } = line;
  const recovered = await store.recoverInFlightOutbox(userId);
  if (recovered > 0) log.info(`outbox recovered ${recovered} interrupted entries`);
  let total = new SyncPushOutcome({});
  for (;;) {
    const { study, others } = await store.takePendingOutbox(userId, clock.now(), most);
    const count = study.length + others.length;
    if (count === 0) break;
    onSending(count);
    const pass = await pushChanges(line, study, others);
    await store.recoverInFlightOutbox(userId);
    total = total.plus(pass);
    if (pass.failure || pass.accepted + pass.rejected === 0 || count < most) break;
  }
  return total;
}

/** Study changes go out together, each other change on the path that it was made for. */
async function pushChanges(
  line: LearnerLine,
  study: readonly OutboxEntry[],
  others: readonly OutboxEntry[],
): Promise<SyncPushOutcome> {
  const sent = await pushStudy(line, study);
  if (sent.failure && !letsOthersPass(sent.failure)) return sent;
  return sent.plus(await sendEach(line, others));
}

async function pushStudy(
  line: LearnerLine,
  rows: readonly OutboxEntry[],
): Promise<SyncPushOutcome> {
  let total = new SyncPushOutcome({});
  for (const batch of batchesOf(rows)) {
    const push = batch[0]?.path === syncPushPath ? pushSyncBatch : sendEach;
    total = total.plus(await push(line, batch));
    if (total.failure) break;
  }
  return total;
}

/** One change may be why the server fails: the more often it did, the fewer go together. */
function batchesOf(rows: readonly OutboxEntry[]): readonly (readonly OutboxEntry[])[] {
  const batches: OutboxEntry[][] = [];
  for (const row of rows) {
    const batch = batches.at(-1);
    const hasRoom = batch && batch.length < Math.floor(most / 2 ** row.attempts);
    const isLike = batch?.[0]?.attempts === row.attempts && batch[0].path === row.path;
    if (hasRoom && isLike) batch.push(row);
    else batches.push([row]);
  }
  return batches;
}

async function pushSyncBatch(
  line: LearnerLine,
  rows: readonly OutboxEntry[],
): Promise<SyncPushOutcome> {
  // By its own clock the server judges what is from the future.
  const now = line.api.serverNow();
  const entries = new Map<OutboxEntry, SyncPushEntry | null>(
    rows.map((row) => [row, buildSyncPushEntry(row, now)]),
  );
  const sound = rows.filter((row) => entries.get(row));
  const unusable = rows.filter((row) => !entries.get(row));
  const refused = unusable.map((row) => settled(row, 'refused', 'outbox.malformed_payload'));
  const before = await settle(line, refused, now);
  if (sound.length === 0) return before;
  const answer = await sendChanges(line, {
    method: 'POST',
    path: syncPushPath,
    body: { entries: sound.map((row) => entries.get(row)) },
    read: readSyncPushReply,
  });
  const after =
    answer.is === 'Ok'
      ? await onSyncPushReply(line, sound, answer.value)
      : await onSyncPushFailure(line, sound, answer.failure);
  return before.plus(after);
}

async function onSyncPushReply(
  line: LearnerLine,
  rows: readonly OutboxEntry[],
  { results, serverTime }: SyncPushReply,
): Promise<SyncPushOutcome> {
  const changes = rows.map((row) => {
    const result = results.get(row.clientMutationId);
    if (!result) return settled(row, 'failed', 'push.unanswered');
    if (result.status !== 'rejected') return settled(row, 'accepted');
    return settled(row, 'refused', result.error ?? 'push.rejected');
  });
  const outcome = await settle(line, changes, serverTime);
  const isComplete = changes.every(({ is }) => is !== 'failed');
  return isComplete ? outcome : outcome.plus(unanswered);
}

const unanswered = new SyncPushOutcome({
  failure: ApiFailure.server({ detail: 'push.unanswered' }),
});

/** A batch that is refused goes out in halves, until the change that is the reason stands alone. */
async function onSyncPushFailure(
  line: LearnerLine,
  rows: readonly OutboxEntry[],
  failure: ApiFailure,
): Promise<SyncPushOutcome> {
  const [only] = rows;
  const now = line.clock.now();
  const code = apiFailureCode(failure);
  if (failure.is === 'server') {
    const failed = rows.map((row) => settled(row, 'failed', code));
    await settle(line, failed, now);
  }
  if (!refusesBatch(failure)) return new SyncPushOutcome({ failure });
  if (rows.length === 1 && only) return settle(line, [settled(only, 'refused', code)], now);
  const half = Math.floor(rows.length / 2);
  const first = await pushSyncBatch(line, rows.slice(0, half));
  if (first.failure) return first; // what follows may be about the same cards
  return first.plus(await pushSyncBatch(line, rows.slice(half)));
}
