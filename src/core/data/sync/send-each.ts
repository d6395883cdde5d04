import { apiFailureCode, refusesChange } from '../../network/consequences';
import { ApiFailure, err, type Result } from '../../network/failure';
import { logger } from '../../platform/log';
import type { OutboxEntry } from '../tables/schema';
import type { LearnerLine } from './learner-line';
import { SyncPushOutcome } from './outcomes';
import { readPayload } from './push-protocol';
import { sendChanges } from './send-changes';
import { settle, settled } from './settle';

const log = logger('velunkora.sync');

/** Sends changes one by one, each on the path that it was made for. */
export async function sendEach(
  line: LearnerLine,
  rows: readonly OutboxEntry[],
): Promise<SyncPushOutcome> {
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
  return sendChanges(line, [row], { method, path: row.path, body, read: () => null });
}
