import { ignoreData } from '../../network/client';
import {
  apiFailureCode,
  concernsOneFeature,
  isMissing,
  letsOthersPass,
  refusesChange,
} from '../../network/consequences';
import type { RawResponse } from '../../network/envelope';
import type { Result } from '../../network/failure';
import { logger } from '../../platform/log';
import type { JsonObject } from '../../records/json/values';
import type { OutboxEntry } from '../tables/schema';
import type { LearnerLine } from './learner-line';
import { SyncPushOutcome } from './outcomes';
import { readPayload, requestBodyOf, timesOf } from './push-protocol';
import { judge, sendChange } from './send-changes';
import { settle, settled } from './settle';

const log = logger('velunkora.sync');

const methods = new Set(['POST', 'PUT', 'PATCH', 'DELETE']);

/**
 * Sends changes one by one, each on the path that it was made for. What follows in a feature may build on the
 * one that the server has not taken, and waits with it.
 */
export async function sendEach(
  line: LearnerLine,
  rows: readonly OutboxEntry[],
): Promise<SyncPushOutcome> {
  let total = new SyncPushOutcome({});
  const waiting = new Set<string>();
  for (const row of rows) {
    const [feature = ''] = row.kind.split('.');
    if (waiting.has(feature)) continue;
    const one = await sendOutboxEntry(line, row);
    total = total.plus(one);
    if (one.failure && !concernsOneFeature(one.failure)) break;
    if (one.failure) waiting.add(feature);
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

const deleted: RawResponse = { status: 200, body: { ok: true, data: null }, failure: null };

async function sendOutboxEntry(line: LearnerLine, row: OutboxEntry): Promise<SyncPushOutcome> {
  const { api, answers } = line;
  const method = row.method.toUpperCase();
  if (!readPayload(row) || !methods.has(method) || !row.path.startsWith('/')) {
    return settle(line, [settled(row, 'refused', 'malformed')], line.clock.now());
  }
  const reply = await sendChange(line, method, row.path, bodyOf(row, line));
  const judged = judge(api, reply, ignoreData, row.attempts >= patience);
  const outcome = await settleAnswer(line, row, judged);
  // For who waits that is done as well, unless the server says how it went instead.
  const isGone = method === 'DELETE' && judged.is === 'Err' && judged.failure.is === 'notFound';
  if (!outcome.failure) answers.tell(row.clientMutationId, isGone ? deleted : reply);
  return outcome;
}

function bodyOf(row: OutboxEntry, { api }: LearnerLine): JsonObject | null {
  const said = requestBodyOf(row);
  // What guests have done says by itself when that was.
  if (!said || row.method !== 'POST' || 'occurredAt' in said) return said;
  const time = api.serverTimeOf(row.createdAt); // also where the device's clock is wrong
  return { ...timesOf(time, api.serverNow()), ...said };
}

async function settleAnswer(
  line: LearnerLine,
  row: OutboxEntry,
  answer: Result<unknown>,
): Promise<SyncPushOutcome> {
  const now = line.clock.now();
  const failure = answer.is === 'Err' ? answer.failure : null;
  // What was to go may be gone: another device was faster, or the answer to the first try was lost.
  const isDone = !failure || (row.method === 'DELETE' && isMissing(failure));
  if (isDone) return settle(line, [settled(row, 'accepted')], now);
  const code = apiFailureCode(failure);
  if (refusesChange(failure)) return settle(line, [settled(row, 'refused', code)], now);
  if (letsOthersPass(failure)) await settle(line, [settled(row, 'failed', code)], now);
  return new SyncPushOutcome({ failure });
}
