/*
 * Tests the way of telemetry from an error or event to the request, with a real queue, spool and
 * upload over an in-memory store. Only the edges are replaced: the clock is moved by hand, and
 * fetch records each request and answers with a status the test chooses. Queue, store and spool
 * are new for each test, so no rows carry over.
 */
import { beforeEach, expect, test } from 'vitest';

import { ApiClient } from '../../network/client';
import { HeldClock } from '../../platform/held-clock';
import { MemoryStorage } from '../../platform/memory-storage';
import { Prefs } from '../../platform/prefs';
import { turnsOfOneWindow } from '../../platform/turns';
import type { Database } from '../database/database';
import { memoryStore } from '../database/memory-store';
import { telemetryEvents } from '../tables/schema';
import { crashFingerprint, crashMessageOf } from './crash-report';
import { CrashReporter } from './crash-reporter';
import { CrashSpool } from './crash-spool';
import type { TelemetryEnvelope } from './telemetry-context';
import { sanitizeProperties, TelemetryEmitter } from './telemetry-emitter';
import { TelemetryQueue } from './telemetry-queue';
import { uploadTelemetryBatch } from './upload';

/**
 * Shared by all the tests and not set back between them, so a test should count on time that
 * passes, not on the time it is.
 */
const clock = new HeldClock();
const envelope = () => ({ sessionId: 's1' }) as TelemetryEnvelope;
let db: Database;
let queue: TelemetryQueue;
let spool: CrashSpool;
let sent: { readonly path: string; readonly body: Record<string, unknown[]> }[];
/**
 * Looked up at each request, so a test can change the answer after beforeEach has built the
 * client.
 */
let statusOf: (path: string) => number;
beforeEach(async () => {
  const made = await memoryStore();
  ({ db } = made);
  sent = [];
  statusOf = () => 200;
  const api = new ApiClient({
    baseUrl: '',
    clock,
    identity: () => ({ platform: 'android', buildNumber: 1 }),
    locale: () => 'en',
    fetch: async (path, { body }) => {
      sent.push({ path, body: JSON.parse(String(body as string)) });
      const status = statusOf(path);
      return new Response(JSON.stringify({ ok: status === 200, data: {} }), { status });
    },
  });
  queue = new TelemetryQueue(
    made.store,
    (rows) => uploadTelemetryBatch(api, rows),
    turnsOfOneWindow(),
  );
  spool = new CrashSpool(new Prefs(new MemoryStorage()));
});

const enqueue = (kind: 'product' | 'crash', eventId: string, occurredAt = 0) =>
  queue.enqueueTelemetry({ kind, name: 'n', stage: 's', occurredAt, payload: {}, eventId });
const ids = () => telemetryEvents.select(db).map(({ eventId }) => eventId);

/**
 * Writes rows past the queue, so its limits and its order of times do not apply. Ids count from
 * zero: crash0, crash1 and so on.
 */
function fill(kind: 'product' | 'crash', count: number): void {
  db.transaction(() => {
    for (let index = 0; index < count; index++) {
      const event = { eventId: `${kind}${index}`, name: 'n', stage: 's', payload: '{}', kind };
      telemetryEvents.insert(db, { ...event, occurredAt: 0 });
    }
  });
}

test('a full queue makes room: events for all, crashes only for crashes', async () => {
  fill('crash', 4999);
  // p1 is row 5000 and fills the queue. p2 then takes the place of p1, the only event there, not
  // that of a crash.
  expect([await enqueue('product', 'p1'), await enqueue('product', 'p2')]).toEqual([true, true]);
  expect(await enqueue('crash', 'c1')).toBe(true);
  expect([ids().length, ids().slice(-1)]).toEqual([5000, ['c1']]);
  // c1 has pushed out p2, so the queue now holds nothing but crashes. p3 finds no event to replace
  // and is dropped, while c2 replaces the oldest crash, crash0, which leaves crash1 in front.
  expect([await enqueue('product', 'p3'), await enqueue('crash', 'c2')]).toEqual([false, true]);
  expect([ids().length, ids()[0]]).toEqual([5000, 'crash1']);
});

test('times never run backwards', async () => {
  // The 5 after the 7 is stored as 7 and marked as adjusted. The second 7 equals the last time, so
  // it stands as it is, without the mark.
  for (const [index, at] of [7, 5, 7, 8].entries()) await enqueue('product', `${index}`, at);
  const times = telemetryEvents.select(db).map((row) => [row.occurredAt, row.clockAdjusted]);
  expect(times).toEqual([
    [7, false],
    [7, true],
    [7, false],
    [8, false],
  ]);
});

test('sends all there is, in batches, also what a run that ended had begun', async () => {
  fill('product', 120);
  // Looks like a row that an earlier run had claimed and not finished. Without the recovery at the
  // start of a drain it would not be claimed, and 119 would be sent instead of 120.
  telemetryEvents.update(db, { eventId: 'product7' }, { status: 'inFlight' });
  // The first call sets its flag before it waits for anything, so the second finds a drain under
  // way and returns 0.
  expect(await Promise.all([queue.drainTelemetry(), queue.drainTelemetry()])).toEqual([120, 0]);
  expect(sent.map(({ body }) => body.events?.length)).toEqual([50, 50, 20]);
});

test.each([
  ['keeps what did not arrive', 503, 1],
  ['drops what is refused for good', 422, 0],
])('%s', async (_, status, left) => {
  fill('product', 1);
  statusOf = () => status;
  await queue.drainTelemetry();
  const [row] = telemetryEvents.select(db);
  // A deferred row is back to pending with one attempt counted; a refused one is gone. The
  // fallbacks stand for the missing row, so that one expectation fits both cases, with left as the
  // number of rows and of attempts.
  expect([ids().length, row?.attempts ?? 0, row?.status ?? 'pending']).toEqual([
    left,
    left,
    'pending',
  ]);
});

/**
 * One sample of each kind that must be cut from a message: a token, an email address, a Bearer
 * value, a quoted password and a code in a query. The test below looks for a piece of each.
 */
const secrets =
  'eyJhbGciOi.eyJzdWIi.c2ln dewi@example.com Bearer abc123 password: "hunter2" /x?code=s3cret';

test('a crash is sent once, with nothing secret in it', async () => {
  const reporter = new CrashReporter(spool, queue, envelope, clock);
  const error = new TypeError(`failed for ${secrets}`);
  reporter.reportError(error, 'page', false);
  // Same message, same boundary and no time passed: dropped as a repeat.
  reporter.reportError(error, 'page', false);
  // Lets the flush that nobody waits for finish, and moves the clock by exactly one duplicate
  // window. The report further down is therefore 10_000 after the first, no longer within the
  // window, and is queued again.
  await clock.pass(10_000);
  expect([spool.readAll(), ids().length]).toEqual([[], 1]);
  await queue.drainTelemetry();
  expect(sent).toMatchObject([
    { path: '/api/telemetry/errors', body: { reports: [{ type: 'TypeError', fatal: false }] } },
  ]);
  for (const secret of ['eyJ', 'dewi', 'abc123', 'hunter2', 's3cret']) {
    expect(JSON.stringify(sent)).not.toContain(secret);
  }
  reporter.reportError(error, 'page', false);
  await clock.pass(1);
  expect(ids()).toHaveLength(1);
});

test('what the queue cannot take stays in the spool, the newest 32', async () => {
  // Without the table each insert fails, the queue answers false, and the reports must stay in the
  // spool.
  db.raw.exec('DROP TABLE telemetry_events');
  const reporter = new CrashReporter(spool, queue, envelope, clock);
  // The messages differ, so none counts as a repeat. Each append keeps the last 31 lines and adds
  // one, so the 33rd report pushes out "fault 0".
  for (let index = 0; index < 33; index++) reporter.reportError(`fault ${index}`, null, true);
  await clock.pass(1);
  await reporter.flushCrashSpool();
  const messages = spool.readAll().map(({ message }) => message);
  expect([messages.length, messages[0], messages.at(-1)]).toEqual([32, 'fault 1', 'fault 32']);
});

test('one fault has one fingerprint, whatever it was about', () => {
  // The message is also the first line of the stack, as in a real error, so the varying parts have
  // to be evened out in both.
  const print = (message: string) =>
    crashFingerprint(message, `Error: ${message}\n    at a\n    at b 0x12`, 'Error');
  expect(print("failed at 0x1F after 30 tries for 'abc'")).toBe(
    print("failed at 0xA0 after 7 tries for 'x'"),
  );
  expect(print('other')).not.toBe(print('failed'));
  // A blank message gives way to the name of the type, and one of 600 characters is cut to 515.
  expect([crashMessageOf('  '), crashMessageOf('x'.repeat(600)).length]).toEqual(['String', 515]);
});

test('events leave without what could say who somebody is', async () => {
  const properties = {
    'Access-Token': 1,
    user_answer: 1,
    EMAIL: 1,
    emails: 2,
    meta: { password: 1, level: 3 },
  };
  expect(sanitizeProperties(properties)).toEqual({ emails: 2, meta: { level: 3 } });
  const emitter = new TelemetryEmitter(queue, envelope, clock, false);
  emitter.trackEvent({ name: 'session_started', stage: 'habit', properties: { surface: 'quiz' } });
  // trackEvent does not wait for the store; the row has to be there before the drain looks for it.
  await clock.pass(1);
  await queue.drainTelemetry();
  expect(sent[0]?.body.events).toMatchObject([
    {
      name: 'session_started',
      stage: 'habit',
      properties: { surface: 'quiz' },
      context: envelope(),
    },
  ]);
});
