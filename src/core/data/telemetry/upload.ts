import { ignoreData, type ApiClient } from '../../network/client';
import { refusesTelemetry } from '../../network/consequences';
import { appLog } from '../../platform/log';
import { jsonOrNull } from '../../records/json/parse';
import { jsonObjectOrNull, stringOrNull, type JsonObject } from '../../records/json/values';
import { isoText } from '../../records/time';
import type { TelemetryEventRow } from '../tables/schema';

/** Sends events and crash reports, each to their own address. */
export async function uploadTelemetryBatch(
  api: ApiClient,
  rows: readonly TelemetryEventRow[],
): Promise<boolean> {
  const events = rows
    .filter(({ kind }) => kind === 'product')
    .flatMap((row) => eventJsonOf(row) ?? []);
  const reports = rows
    .filter(({ kind }) => kind === 'crash')
    .flatMap((row) => reportJsonOf(row) ?? []);
  const areEventsDone =
    events.length === 0 || (await postTelemetry(api, '/api/telemetry/events', { events }));
  const areReportsDone =
    reports.length === 0 || (await postTelemetry(api, '/api/telemetry/errors', { reports }));
  return areEventsDone && areReportsDone;
}

async function postTelemetry(api: ApiClient, path: string, body: JsonObject): Promise<boolean> {
  // Nobody is waiting for it.
  const answer = await api.sendMutation('POST', path, ignoreData, body, { background: true });
  if (answer.is === 'Ok') return true;
  const isRefused = refusesTelemetry(answer.failure);
  if (isRefused) appLog.warning(`telemetry batch refused permanently at ${path}`);
  else appLog.fine(`telemetry batch deferred at ${path}`);
  return isRefused;
}

function eventJsonOf(row: TelemetryEventRow): JsonObject | null {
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

function reportJsonOf(row: TelemetryEventRow): JsonObject | null {
  const payload = payloadOf(row);
  const error = jsonObjectOrNull(payload?.error);
  if (!error || !stringOrNull(error.message)) return null;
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

const payloadOf = ({ payload }: TelemetryEventRow): JsonObject | null =>
  jsonObjectOrNull(jsonOrNull(payload));

const present = (json: JsonObject): JsonObject =>
  Object.fromEntries(
    Object.entries(json).filter(([, value]) => value !== null && value !== undefined),
  );
