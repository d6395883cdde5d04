import { beforeEach, expect, test } from 'vitest';

import type { Database } from '../database/database';
import { memoryStore } from '../database/memory-store';
import {
  contentCacheLimit,
  contentCacheTotalBytes,
  readContentCache,
  writeContentCache,
} from './content-cache';

let db: Database;
beforeEach(async () => {
  ({ db } = await memoryStore());
});

test('what was not read for longest makes room', () => {
  const body = 'x'.repeat(contentCacheLimit / 2);
  writeContentCache(db, 1, { path: 'a', body });
  writeContentCache(db, 2, { path: 'b', body });
  readContentCache(db, 3, 'a');
  expect(writeContentCache(db, 4, { path: 'c', body })).toBe(true);
  const kept = ['a', 'b', 'c'].map((path) => readContentCache(db, 5, path)?.path);
  expect(kept).toEqual(['a', undefined, 'c']);
  expect(contentCacheTotalBytes(db)).toBe(contentCacheLimit);
});

test('a document may be as large as the whole cache, measured in bytes', () => {
  writeContentCache(db, 1, { path: 'a', body: 'kept' });
  const third = contentCacheLimit / 3; // あ takes three bytes
  expect(writeContentCache(db, 2, { path: 'b', body: 'あ'.repeat(third + 1) })).toBe(false);
  expect(readContentCache(db, 3, 'a')?.body).toBe('kept');
  expect(writeContentCache(db, 4, { path: 'b', body: 'x'.repeat(contentCacheLimit) })).toBe(true);
  expect(readContentCache(db, 5, 'a')).toBeNull();
});

test('the contents of the cards stay, however much else is read', () => {
  const cards = 'flashcard:content';
  writeContentCache(db, 1, { path: cards, body: 'x'.repeat(contentCacheLimit / 4) });
  const body = 'x'.repeat(contentCacheLimit / 2);
  for (const [time, path] of ['/api/a', '/api/b', '/api/c'].entries()) {
    expect(writeContentCache(db, time + 2, { path, body })).toBe(true);
  }
  const all = 'x'.repeat(contentCacheLimit);
  expect(writeContentCache(db, 8, { path: '/api/all', body: all })).toBe(false);
  expect(readContentCache(db, 9, cards)).not.toBeNull();
});

test('a document ends at its time, unless it was written anew without one', () => {
  writeContentCache(db, 1, { path: 'a', body: '1', expiresAt: 9 });
  writeContentCache(db, 1, { path: 'b', body: '1', expiresAt: 9 });
  writeContentCache(db, 2, { path: 'b', body: '2' });
  expect(readContentCache(db, 8, 'a')).toMatchObject({ body: '1', lastReadAt: 8 });
  expect(readContentCache(db, 9, 'a')).toBeNull();
  expect(readContentCache(db, 9, 'b')?.body).toBe('2');
});

test('each learner has documents of their own, besides those of everybody', () => {
  for (const userId of ['', 'u1', 'u2']) {
    writeContentCache(db, 1, { path: 'a', body: `for ${userId}`, userId });
  }
  expect(readContentCache(db, 2, 'a')?.body).toBe('for ');
  expect(readContentCache(db, 2, 'a', 'u1')?.body).toBe('for u1');
});
