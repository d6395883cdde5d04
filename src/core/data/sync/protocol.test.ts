import { expect, test } from 'vitest';

import { newCard } from '../../../../server/study/cards';
import { cardScopes } from '../../models/card-kinds';
import { onLogRecord } from '../../platform/log';
import { memoryStore } from '../database/memory-store';
import { parseLessonNoteKey } from '../stores/pulled-values';
import { cards, lessonProgress, outboxEntries, senseUnlocks } from '../tables/schema';
import { buildPrefetchPlan } from './prefetch-plan';
import { readPullPage } from './pull-protocol';
import { readPulledRows } from './pulled-rows';
import { buildSyncPushEntry, readSyncPushReply } from './push-batch';
import { clampOccurredAt } from './push-protocol';
import { SyncStatusSnapshot, syncStatusOf } from './sync-status';

const now = Date.UTC(2026, 4, 1, 12);
const [minute, day] = [60_000, 86_400_000];
const serverTime = '2026-05-01T12:00:00Z';

test.each([
  ['a change of long ago', now - 20 * day, now - 14 * day],
  ['one of yesterday', now - day, now - day],
  ['a clock a little ahead', now + minute, now + minute],
  ['a clock far ahead', now + 5 * minute, now],
])('%s counts from a time that the server takes', (_, time, expected) =>
  expect(clampOccurredAt(time, now)).toBe(expected),
);

test.each([
  ['lesson.step', '[]', null],
  ['review.word', 'no JSON', null],
  ['Review.Word', '{}', null],
  ['review.kana', '{"kana":"あ","clientMutationId":"m"}', { kana: 'あ' }],
])('a row of kind %s with %s becomes %j', (kind, payload, expected) => {
  const row = { ...rowOf(), kind, payload };
  expect(buildSyncPushEntry(row, now)?.payload ?? null).toEqual(expected);
});

type Row = Parameters<typeof buildSyncPushEntry>[0];
const rowOf = () => ({ clientMutationId: 'm', createdAt: now }) as Row;

const result = { clientMutationId: 'm', status: 'applied' };

test('of two answers to one change the last counts, and an unknown one refuses', () => {
  const read = (...statuses: unknown[]) => {
    const results = statuses.map((status) => ({ ...result, status }));
    return readSyncPushReply({ results, serverTime }).results.get('m')?.status;
  };
  expect([read('applied', 'rejected'), read('Applied'), read('replayed')]).toEqual([
    'rejected',
    'rejected',
    'replayed',
  ]);
});

test.each([
  [readSyncPushReply, null, 'push was null, expected an object.'],
  [readSyncPushReply, { results: {} }, 'results was an object, expected a list.'],
  [readSyncPushReply, { results: [{}] }, 'result.clientMutationId was null, expected a string.'],
  [
    readSyncPushReply,
    { results: [result], serverTime: 'soon' },
    'serverTime is not an instant: soon',
  ],
  [readPullPage, { changes: [], tombstones: [] }, 'cursor was null, expected a string.'],
  [readPullPage, { changes: [{ id: 'a' }] }, 'change.updatedAt was null, expected a string.'],
] as const)('%o names what is wrong with %j', (read, data, message) =>
  expect(() => read(data)).toThrow(message),
);

const change = (scope: string, id: string, data: object) => ({
  scope,
  id,
  updatedAt: serverTime,
  data,
});
const tombstone = (scope: string, id: string) => ({ scope, id, deletedAt: serverTime });
const word = newCard({ wordId: 7, direction: 'jp_to_en' }, 'lesson');

test('a page is taken over as far as it reads', async () => {
  const { store, db } = await memoryStore();
  const lines: string[] = [];
  const stop = onLogRecord(({ message }) => lines.push(message));
  const progress = {
    lessonId: 'l',
    status: 'done',
    completedSteps: [1, '2', 2.5, 4],
    currentStep: 3.9,
  };
  const page = readPullPage({
    changes: [
      change('wordCards', '7:jp_to_en', { ...word, state: 'asleep', reps: 3.9 }),
      change('wordCards', '8:jp_to_en', { ...word, wordId: 8 }),
      change('kanaCards', 'あ', { ...word, kana: 'あ', source: null }),
      change('lessonProgress', 'l', progress),
      change('senseUnlocks', '42', { wordSenseId: 42, via: 'quiz', unlockedAt: serverTime }),
      change('readingProgress', 'x', {}),
      change('of the future', 'x', {}),
    ],
    tombstones: [
      tombstone('wordCards', '8:jp_to_en'),
      tombstone('senseUnlocks', 'abc'),
      tombstone('senseUnlocks', '42'),
      tombstone('lessonNotes', 'lesson-7:'),
    ],
    cursor: 'c',
    serverTime,
    hasMore: 'true',
  });
  const { rows, ignored, malformed } = readPulledRows(page, 'u1');
  stop();
  const cursor = { userId: 'u1', scope: 'wordCards', cursor: 'c', lastPulledAt: now } as const;
  await store.applyPulledRows('u1', rows, cursor);
  expect([page.hasMore, ignored, malformed]).toEqual([false, 2, 3]);
  expect(lines).toEqual([
    'dropping malformed kanaCards row あ: source was null, expected a string',
  ]);
  expect(cards.select(db)).toMatchObject([{ entityKey: '7:jp_to_en', state: 'review', reps: 3 }]);
  expect(lessonProgress.select(db)).toMatchObject([{ completedSteps: [1, 4], currentStep: 3 }]);
  expect([senseUnlocks.select(db), await store.readSyncCursor('u1', 'wordCards')]).toMatchObject([
    [],
    { cursor: 'c' },
  ]);
});

test.each([
  ['intro:lesson:7', { lessonId: 'intro:lesson', blockIndex: 7 }],
  [':7', null],
  ['lesson', null],
  ['lesson:x', null],
])('the note %s', (id, expected) => expect(parseLessonNoteKey(id)).toEqual(expected));

test.each([
  [false, 'wifi', 'wifiOnly', ['cards', 'notes', 'warmContent']],
  [true, 'wifi', 'wifiOnly', ['cards', 'notes']],
  [false, 'cellular', 'wifiOnly', ['cards', 'dueTodayOnly']],
  [false, 'cellular', 'wifiAndCellular', ['cards', 'warmContent', 'dueTodayOnly']],
  [false, 'none', 'wifiAndCellular', ['dueTodayOnly']],
] as const)('data saver %s on %s with %s: %j', (dataSaver, network, policy, expected) => {
  const plan = buildPrefetchPlan(dataSaver, network, policy);
  const { scopes, warmContent, dueTodayOnly } = plan;
  const cards = cardScopes.every((scope) => scopes.has(scope));
  const planned = { cards, notes: scopes.has('lessonNotes'), warmContent, dueTodayOnly };
  expect(Object.entries(planned).flatMap(([one, is]) => (is ? [one] : []))).toEqual(expected);
  const rest = `warmContent: ${warmContent}, dueTodayOnly: ${dueTodayOnly}`;
  expect(String(plan)).toBe(`PrefetchPlan(scopes: ${scopes.size}, ${rest})`);
});

test.each([
  [{ failed: 2, pending: 5, sending: 1 }, 'SyncStatus.failed(2)'],
  [{ sending: 200, pending: 3 }, 'SyncStatus.sending(200)'],
  [{ pending: 1 }, 'SyncStatus.pending(1)'],
  [{ partial: true }, 'SyncStatus.synced()'],
])('%j is told as %s', (counts, expected) =>
  expect(`${syncStatusOf(new SyncStatusSnapshot(counts))}`).toBe(expected),
);

test('a review that was refused can be undone, and a card that a pull has brought stays', async () => {
  const { store, db } = await memoryStore();
  const rows = (due: string, updatedAt: string) =>
    readPulledRows(
      readPullPage({
        changes: [{ ...change('wordCards', '7:jp_to_en', { ...word, due }), updatedAt }],
        tombstones: [],
        cursor: 'c',
        serverTime,
      }),
      'u1',
    ).rows;
  const cursor = { userId: 'u1', scope: 'wordCards', cursor: 'c', lastPulledAt: now } as const;
  await store.applyPulledRows('u1', rows(serverTime, serverTime), cursor);
  const [before] = cards.select(db);
  if (!before) throw new Error('The card is missing.');
  const later = '2026-06-01T00:00:00Z';
  await store.applyPulledRows('u1', rows(later, later), cursor);
  await store.insertOutboxEntry({
    ...rowOf(),
    userId: 'u1',
    kind: 'k',
    method: 'POST',
    path: '',
    payload: '',
  });
  outboxEntries.update(db, {}, { status: 'rejected' });
  expect(await store.withdrawLocalReview('m', before, now)).toBe('refused');
  expect([cards.select(db)[0]?.due, outboxEntries.select(db)]).toEqual([Date.parse(later), []]);
});

test.each([
  ['not sent yet', { lastAttemptAt: null }, 'withdrawn', 0],
  ['sent without an answer', { lastAttemptAt: now }, 'mayHaveArrived', 1],
  ['refused', { lastAttemptAt: now, status: 'rejected' }, 'refused', 0],
] as const)(
  'a change that was %s is taken back as far as it can be',
  async (_, state, found, left) => {
    const { store, db } = await memoryStore();
    await store.insertOutboxEntry({
      ...rowOf(),
      userId: 'u1',
      kind: 'k',
      method: 'POST',
      path: '',
      payload: '',
    });
    outboxEntries.update(db, {}, state);
    expect(await store.withdrawOutboxEntry('m')).toBe(found);
    expect(outboxEntries.select(db)).toHaveLength(left);
    expect(await store.withdrawOutboxEntry('unknown')).toBe('hasArrived');
  },
);
