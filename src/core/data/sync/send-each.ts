import { ignoreData } from '../../network/client';
import { apiFailureCode, refusesChange } from '../../network/consequences';
import type { Result } from '../../network/failure';
import { logger } from '../../platform/log';
import type { JsonObject } from '../../records/json/values';
import type { OutboxEntry } from '../tables/schema';
import type { LearnerLine } from './learner-line';
import { SyncPushOutcome } from './outcomes';
import { readPayload, timesOf } from './push-protocol';
import { judge } from './send-changes';
import { settle, settled } from './settle';

const log = logger('velunkora.sync');

const methods = new Set(['POST', 'PUT', 'PATCH', 'DELETE']);

/** Sends changes one by one, each on the path that it was made for. */
export async function sendEach(
  line: LearnerLine,
  rows: readonly OutboxEntry[],
): Promise<SyncPushOutcome> {
  let total = new SyncPushOutcome({});
  for (const row of rows) {
    total = total.plus(await sendOutboxEntry(line, row));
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

async function sendOutboxEntry(line: LearnerLine, row: OutboxEntry): Promise<SyncPushOutcome> {
  const { api, isWanted, answers } = line;
  const body = bodyOf(row, line);
  const method = row.method.toUpperCase();
  if (!body || !methods.has(method) || !row.path.startsWith('/')) {
    return settle(line, [settled(row, 'refused', 'malformed')], line.clock.now());
  }
  const response = await api.sendChange(method, row.path, body, { isWanted });
  const answer = judge(api, response, ignoreData);
  const outcome = await settleAnswer(line, row, answer);
  if (!outcome.failure) answers.tell(row.clientMutationId, response);
  return outcome;
}

function bodyOf(row: OutboxEntry, { api }: LearnerLine): JsonObject | null {
  const payload = readPayload(row);
  // What guests have done says by itself when that was.
  if (!payload || row.method !== 'POST' || 'occurredAt' in payload) return payload;
  const time = api.serverTimeOf(row.createdAt); // also where the device's clock is wrong
  const { occurredAt, doneAt } = timesOf(time, api.serverNow());
  return { occurredAt, ...(doneAt < occurredAt && { doneAt }), ...payload };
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
