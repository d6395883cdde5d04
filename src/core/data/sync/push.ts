import { apiFailureCode, refusesBatch, refusesChange } from '../../network/consequences';
import { ApiFailure, err, type Result } from '../../network/failure';
import { logger } from '../../platform/log';
import type { Time } from '../../records/time';
import type { SettledChange } from '../stores/outbox-store';
import type { OutboxEntry } from '../tables/schema';
import type { LearnerLine } from './learner-line';
import { SyncPushOutcome } from './outcomes';
import {
  buildSyncPushEntry,
  readPayload,
  readSyncPushReply,
  syncPushPath,
  type SyncPushEntry,
  type SyncPushReply,
} from './push-protocol';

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
    const rows = await store.takePendingOutbox(userId, clock.now(), most);
    if (rows.length === 0) break;
    onSending(rows.length);
    const pass = await pushRows(line, rows);
    total = total.plus(pass);
    if (pass.failure || pass.accepted + pass.rejected === 0 || rows.length < most) break;
  }
  await store.recoverInFlightOutbox(userId);
  return total;
}

/** Study changes go out together, each other change on the path that it was made for. */
async function pushRows(line: LearnerLine, rows: readonly OutboxEntry[]): Promise<SyncPushOutcome> {
  const study = rows.filter(({ path }) => path === syncPushPath);
  const others = rows.filter(({ path }) => path !== syncPushPath);
  const batch = await pushBatch(line, study);
  return batch.failure ? batch : batch.plus(await sendEach(line, others));
}

async function pushBatch(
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
  const answer = await line.api.sendMutation(
    'POST',
    syncPushPath,
    readSyncPushReply,
    { entries: sound.map((row) => entries.get(row)) },
    { isWanted: line.isWanted },
  );
  const after =
    answer.is === 'Ok'
      ? await settleReply(line, sound, answer.value)
      : await settleFailure(line, sound, answer.failure);
  return before.plus(after);
}

async function settleReply(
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
  return settle(line, changes, serverTime);
}

/** A batch that is refused goes out in halves, until the change that is the reason stands alone. */
async function settleFailure(
  line: LearnerLine,
  rows: readonly OutboxEntry[],
  failure: ApiFailure,
): Promise<SyncPushOutcome> {
  if (!refusesBatch(failure)) return new SyncPushOutcome({ failure });
  const [only] = rows;
  if (rows.length === 1 && only) {
    return settle(line, [settled(only, 'refused', apiFailureCode(failure))], line.clock.now());
  }
  const half = Math.floor(rows.length / 2);
  const first = await pushBatch(line, rows.slice(0, half));
  return first.plus(await pushBatch(line, rows.slice(half)));
}

async function sendEach(line: LearnerLine, rows: readonly OutboxEntry[]): Promise<SyncPushOutcome> {
  let total = new SyncPushOutcome({});
  for (const row of rows) {
    const answer = await sendOutboxEntry(line, row);
    total = total.plus(await settleAnswer(line, row, answer));
    if (total.failure) break;
  }
  const { accepted: sent, rejected, failure } = total;
  if (!failure && sent + rejected > 0) {
    log.info(
      `outbox drained OutboxDrainReport(sent: ${sent}, retryable: 0, rejected: ${rejected})`,
    );
  }
  return total;
}

async function settleAnswer(
  line: LearnerLine,
  row: OutboxEntry,
  answer: Result<unknown>,
): Promise<SyncPushOutcome> {
  const now = line.clock.now();
  if (answer.is === 'Ok') return settle(line, [settled(row, 'accepted')], now);
  const { failure } = answer;
  const code = apiFailureCode(failure);
  if (refusesChange(failure)) return settle(line, [settled(row, 'refused', code)], now);
  // Only a server that fails over this very change is a reason to let others go first.
  if (failure.is === 'server') await settle(line, [settled(row, 'failed', code)], now);
  return new SyncPushOutcome({ failure });
}

const methods = new Set(['POST', 'PATCH', 'DELETE']);

async function sendOutboxEntry(line: LearnerLine, row: OutboxEntry): Promise<Result<unknown>> {
  const body = readPayload(row);
  const method = row.method.toUpperCase();
  const unusable = (detail: string) => err(ApiFailure.malformed({ detail }));
  if (!body) return unusable(`Outbox entry ${row.clientMutationId} has a bad payload.`);
  if (!methods.has(method)) return unusable(`Outbox does not send ${row.method} requests.`);
  const ignored = () => null;
  return line.api.sendMutation(method, row.path, ignored, body, { isWanted: line.isWanted });
}

const settled = (
  { id, clientMutationId }: OutboxEntry,
  is: SettledChange['is'],
  reason: string | null = null,
): SettledChange => ({ id, clientMutationId, is, reason });

async function settle(
  { store, isWanted }: LearnerLine,
  changes: readonly SettledChange[],
  at: Time,
): Promise<SyncPushOutcome> {
  if (!isWanted()) return new SyncPushOutcome({ failure: ApiFailure.cancelled() });
  if (changes.length > 0) await store.settleOutbox(changes, at);
  const count = (is: SettledChange['is']) => changes.filter((one) => one.is === is).length;
  return new SyncPushOutcome({ accepted: count('accepted'), rejected: count('refused') });
}
