import { beforeEach, expect, test } from 'vitest';

import { recoverInFlightOutbox, takePendingOutbox } from '../stores/next-changes';
import { noon, wordCard } from '../stores/test-cards';
import { schemaVersion } from '../tables/migration-steps';
import { cards, outboxEntries } from '../tables/schema';
import { Database } from './database';
import { memoryStore } from './memory-store';
import { prepare } from './migrate';
import { takeReleasedForm } from './released-form';
import { loadSqlite } from './sqlite';

let db: Database;
beforeEach(async () => {
  ({ db } = await memoryStore());
});

/** However it was written down. */
const formOf = (of: Database) =>
  of.rows('SELECT name, sql FROM sqlite_master ORDER BY name').map(({ name, sql }) => {
    const text = String(sql).replace(/IF NOT EXISTS |["\s]/g, '');
    return `${String(name)}: ${text}`;
  });

async function fileOf(version: number): Promise<Database> {
  const old = new Database(new (await loadSqlite()).oo1.DB(':memory:'));
  takeReleasedForm(old, version);
  for (const clientMutationId of ['m1', 'm2']) {
    const request = { method: 'POST', path: '/x', payload: '{}', createdAt: noon };
    outboxEntries.insert(old, { clientMutationId, kind: 'k', ...request });
  }
  return old;
}

test.each(Array.from({ length: schemaVersion }, (_, index) => index + 1))(
  'a file of version %i becomes like a new one and keeps what it holds',
  async (version) => {
    const old = await fileOf(version);
    if (version >= 3) cards.insert(old, wordCard());
    prepare(old);
    expect(formOf(old)).toEqual(formOf(db));
    expect(outboxEntries.select(old)).toHaveLength(2);
    expect(cards.select(old)).toHaveLength(version >= 3 ? 1 : 0);
  },
);

test('where that fails it begins anew with its queue, damaged rows included', async () => {
  const old = await fileOf(1);
  old.raw.exec(`CREATE TABLE cards (id, user_id, due); CREATE TABLE "odd ""name""" (x);`);
  old.run("UPDATE outbox_entries SET status = 'unheard of', created_at = 'never' WHERE id = 2");
  prepare(old);
  expect(formOf(old)).toEqual(formOf(db));
  expect(old.rows('SELECT id, status FROM outbox_entries')).toEqual([
    { id: 1, status: 'pending' },
    { id: 2, status: 'unheard of' },
  ]);
  expect(recoverInFlightOutbox(old, '')).toBe(1);
  expect(takePendingOutbox(old, '', noon, 10).others).toHaveLength(2);
});

test('a damaged byte that has made one column into two does not keep changes out', async () => {
  const old = await fileOf(schemaVersion);
  old.raw.exec(`PRAGMA writable_schema = ON;
    UPDATE sqlite_master SET sql = replace(sql, 'payload TEXT', 'payload T,XT')
      WHERE name = 'outbox_entries';
    PRAGMA writable_schema = RESET`);
  prepare(old);
  expect(formOf(old)).toEqual(formOf(db));
  expect(outboxEntries.select(old)).toHaveLength(2);
});

test('a file of a newer version is used as it is', () => {
  db.raw.exec('PRAGMA user_version = 99');
  prepare(db);
  expect(db.raw.selectValue('PRAGMA user_version')).toBe(99);
});

test('a failure inside takes everything of its transaction back', () => {
  const card = { userId: 'u1', kind: 'kana', entityKey: 'あ', source: 'x', state: 'new_' } as const;
  const times = { collectedAt: noon, due: noon, serverUpdatedAt: noon };
  expect(() =>
    db.transaction(() => {
      db.transaction(() => cards.insert(db, { ...card, ...times }));
      throw new Error('full');
    }),
  ).toThrow('full');
  expect(cards.select(db)).toEqual([]);
});
