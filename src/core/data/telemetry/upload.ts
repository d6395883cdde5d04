/*
 * Sends a batch of queued rows to the server and tells the queue whether it may delete them. Rows
 * are split by kind, their stored text is parsed and shaped into the JSON of the request, and
 * events and reports are posted side by side. True covers refusal for good as well as success,
 * since trying again would help in neither case.
 */
import { ignoreData, type ApiClient } from '../../network/client';
import { refusesTelemetry } from '../../network/consequences';
import { appLog } from '../../platform/log';
import { jsonOrNull } from '../../records/json/parse';
import { jsonObjectOrNull, stringOrNull, type JsonObject } from '../../records/json/values';
import { isoText } from '../../records/time';
import type { TelemetryToSend } from './telemetry-queue';

/** Sends events and crash reports, each to their own address. Neither waits for the other: the page may end. */
export async function uploadTelemetryBatch(
  api: ApiClient,
  rows: readonly TelemetryToSend[],
): Promise<boolean> {
  // A row whose payload cannot be read is left out but does not make the result false, so the
  // queue deletes it with the others instead of meeting it again in every drain.
  const events = rows
    .filter(({ kind }) => kind === 'product')
    .flatMap((row) => eventJsonOf(row) ?? []);
  const reports = rows
    .filter(({ kind }) => kind === 'crash')
    .flatMap((row) => reportJsonOf(row) ?? []);
  // An empty half counts as done without a request.
  const areDone = await Promise.all([
    events.length === 0 || postTelemetry(api, '/api/telemetry/events', { events }),
    reports.length === 0 || postTelemetry(api, '/api/telemetry/errors', { reports }),
  ]);
  // The queue gets one answer for the whole batch. If 30 events arrive but 2 reports are put off,
  // the answer is false, all 32 rows are kept, and the events go out again later with the same
  // ids.
  return areDone.every(Boolean);
}

async function postTelemetry(api: ApiClient, path: string, body: JsonObject): Promise<boolean> {
  // Nobody is waiting for it.
  const flags = { background: true, outlivesPage: true };
  // The failure is looked at in the answer, not caught: a status of 422 ends as true and one of
  // 503 as false.
  const answer = await api.sendMutation('POST', path, ignoreData, body, flags);
  if (answer.is === 'Ok') return true;
  const isRefused = refusesTelemetry(answer.failure);
  if (isRefused) appLog.warning(`telemetry batch refused permanently at ${path}`);
  else appLog.fine(`telemetry batch deferred at ${path}`);
  return isRefused;
}

function eventJsonOf(row: TelemetryToSend): JsonObject | null {
  const payload = payloadOf(row);
  if (!payload) return null;
  const { properties, context } = payload;
  return present({
    eventId: row.eventId,
    name: row.name,
    stage: row.stage,
    occurredAt: isoText(row.occurredAt),
    properties,
    context,
  });
}

function reportJsonOf(row: TelemetryToSend): JsonObject | null {
  const payload = payloadOf(row);
  const error = jsonObjectOrNull(payload?.error);
  // A report without message text is not sent at all; the other fields may be missing.
  if (!error || !stringOrNull(error.message)) return null;
  // Fields are picked by name. The id and the time that the stored report also holds are passed
  // over in favour of those of the row.
  const { message, type, stack, fingerprint, fatal, boundary } = error;
  return present({
    reportId: row.eventId,
    message,
    type,
    stack,
    fingerprint,
    fatal,
    boundary,
    occurredAt: isoText(row.occurredAt),
    context: payload?.context,
  });
}

const payloadOf = ({ payload }: TelemetryToSend): JsonObject | null =>
  jsonObjectOrNull(jsonOrNull(payload));

/**
 * Leaves out null and undefined but keeps false, so "fatal: false" still reaches the server. It
 * looks at the top level only: a null within properties or context is sent as it is.
 */
const present = (json: JsonObject): JsonObject =>
  Object.fromEntries(
    Object.entries(json).filter(([, value]) => value !== null && value !== undefined),
  );
