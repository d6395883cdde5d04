/*
 * Checks the table objects against a real database: rows are written through them, in places
 * damaged by raw SQL that passes no checks, and then read back. Each test gets its own store, so
 * ids start at 1 and no rows are left from the test before.
 */
import { beforeEach, expect, test } from 'vitest';

import type { Database } from '../database/database';
import { memoryStore } from '../database/memory-store';
import { noon, wordCard } from '../stores/test-cards';
import { cards, lessonProgress, outboxEntries, syncCursors } from './schema';

let db: Database;
beforeEach(async () => {
  ({ db } = await memoryStore());
});

test('a row comes back as it was written, with its defaults', () => {
  cards.insert(db, wordCard());
  expect(cards.find(db, { userId: 'u1' })).toMatchObject({
    ...wordCard(),
    id: 1,
    easeFactor: 2.5,
    intervalDays: 0,
    stability: null,
    suspendedAt: null,
  });
  // Raw SQL shows the stored form: a time is a UTC text here, though the table takes and returns
  // it as a number.
  expect(db.rows('SELECT state, due FROM cards')).toEqual([
    { state: 'new', due: '2026-05-01T12:00:00.000Z' },
  ]);
});

test.each([
  ['2024-05-01 10:20:30', 'as SQLite itself writes it'],
  ['2024-05-01T17:20:30.000 +07:00', 'in local time'],
  ['2024-05-01T10:20:30.000Z', 'in UTC'],
])('the time %s is read, %s', (written) => {
  cards.insert(db, wordCard());
  db.run('UPDATE cards SET due = ?', [written]);
  // Months count from zero, so 4 is May. All three texts mean the same instant: 17:20:30 at +07:00
  // is 10:20:30 in UTC.
  expect(cards.select(db)[0]?.due).toBe(Date.UTC(2024, 4, 1, 10, 20, 30));
});

test('unknown words in a column fall back where the column says so, else the server is asked for the row', () => {
  cards.insert(db, wordCard());
  db.run("UPDATE cards SET state = 'New'");
  expect(cards.select(db)[0]?.state).toBe('review');
  db.run("UPDATE cards SET kind = 'kanji'");
  syncCursors.insert(db, { userId: 'u1', scope: 'wordCards', cursor: 'a', lastPulledAt: noon });
  cards.insert(db, wordCard(8));
  // This read has to come before the next one: meeting the unreadable card is what removes the
  // cursor, so that the next pull starts afresh. The healthy card 8 is still returned.
  expect(cards.select(db)).toMatchObject([{ wordId: 8 }]);
  expect(syncCursors.select(db)).toEqual([]);
});

test.each([
  ['[3,1,3]', [3, 1, 3]],
  ['[1,"2",null,2.5,4]', [1, 4]],
  ['{}', []],
  ['damaged', []],
])('the steps %s are read as %j', (written, steps) => {
  lessonProgress.insert(db, { userId: 'u1', lessonId: 'a', status: 'x', serverUpdatedAt: noon });
  // Written past the table, because its own insert would store a proper list. Of
  // [1,"2",null,2.5,4] only the whole numbers 1 and 4 are left.
  db.run('UPDATE lesson_progress SET completed_steps = ?', [written]);
  expect(lessonProgress.select(db)[0]?.completedSteps).toEqual(steps);
});

test('an upsert keeps the row, and every field that it does not name', () => {
  const cursor = { userId: 'u1', scope: 'wordCards', cursor: 'a', lastPulledAt: noon } as const;
  syncCursors.upsert(db, { ...cursor, serverTime: noon, hasMore: true });
  // A null is a given value and empties serverTime, whereas hasMore is absent and stays true.
  syncCursors.upsert(db, { ...cursor, cursor: 'b', serverTime: null });
  expect(syncCursors.select(db)).toEqual([
    { ...cursor, id: 1, cursor: 'b', serverTime: null, hasMore: true },
  ]);
});

test('a write that breaks the rules names them all and stores nothing', () => {
  const entry = { clientMutationId: 'm', kind: 'k', method: 'GO', createdAt: noon };
  expect(() => outboxEntries.insert(db, entry as never)).toThrow(
    /^Sorry, OutboxEntriesCompanion\(id: Value\.absent\(\), clientMutationId: Value\(m\), .* because: \n• method: Must at least be 3 characters long\.\n• path: This value was required, but isn't present\n• payload: /,
  );
  // The empty condition would match every row, but the check throws before any SQL is run.
  expect(() => outboxEntries.update(db, {}, { path: null as never })).toThrow('not nullable');
  expect(outboxEntries.select(db)).toEqual([]);
});
