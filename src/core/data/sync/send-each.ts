import { ignoreData } from '../../network/client';
import { apiFailureCode, letsOthersPass, refusesChange } from '../../network/consequences';
import type { RawResponse } from '../../network/envelope';
import { Ok, type Result } from '../../network/failure';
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

/** After so many tries in vain, what the server does not find is not missing only for now. */
const patience = 2;

/** What was to go is gone: another device was faster, or the answer to the first try was lost. */
const deleted: RawResponse = { status: 200, body: { ok: true, data: null }, failure: null };

async function sendOutboxEntry(line: LearnerLine, row: OutboxEntry): Promise<SyncPushOutcome> {
  const { api, isWanted, answers } = line;
  const body = bodyOf(row, line);
  const method = row.method.toUpperCase();
  if (!body || !methods.has(method) || !row.path.startsWith('/')) {
    return settle(line, [settled(row, 'refused', 'malformed')], line.clock.now());
  }
  const reply = await api.sendChange(method, row.path, body, { isWanted });
  const judged = judge(api, reply, ignoreData, row.attempts >= patience);
  const isGone = judged.is === 'Err' && judged.failure.is === 'notFound' && method === 'DELETE';
  const [response, answer] = isGone ? [deleted, Ok(null)] : [reply, judged];
  const outcome = await settleAnswer(line, row, answer);
  if (!outcome.failure) answers.tell(row.clientMutationId, response);
  return outcome;
}

function bodyOf(row: OutboxEntry, { api }: LearnerLine): JsonObject | null {
  const payload = readPayload(row);
  // What guests have done says by itself when that was.
  if (!payload || row.method !== 'POST' || 'occurredAt' in payload) return payload;
  const time = api.serverTimeOf(row.createdAt); // also where the device's clock is wrong
  return { ...timesOf(time, api.serverNow()), ...payload };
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
  if (letsOthersPass(failure)) await settle(line, [settled(row, 'failed', code)], now);
  return new SyncPushOutcome({ failure });
}
