import type { SAHPoolUtil } from '@sqlite.org/sqlite-wasm';
import { expect, test } from 'vitest';

import { findReview, upsertCards } from '../stores/card-store';
import { selectDueCards } from '../stores/cards-to-study';
import { takePendingOutbox } from '../stores/next-changes';
import { countOutbox } from '../stores/outbox-store';
import { storeScheduledGrade } from '../stores/study-store';
import { changeOf, noon, reviewOf, scheduleAfter, wordCard } from '../stores/test-cards';
import { cards, localReviews, outboxEntries } from '../tables/schema';
import { Database } from './database';
import { memoryStore } from './memory-store';
import { prepare } from './migrate';
import { openRecorded } from './power-cut/recorded-files';
import type { Files } from './power-cut/simulated-disk';
import { StoreFile } from './store-file';
import { Dice } from './test-dice';

const [name, count] = ['store.sqlite', 60];

/** The cards 1 to 60 are due, and a review of each card above that waits to be sent. */
function fill(db: Database): Database {
  db.transaction(() => {
    for (let wordId = 1; wordId <= 2 * count; wordId++) {
      const card = wordCard(wordId);
      upsertCards(db, [card]);
      if (wordId > count) grade(db, wordId);
    }
  });
  return db;
}

function grade(db: Database, wordId: number): void {
  const review = reviewOf(wordCard(wordId), `m${wordId}`);
  storeScheduledGrade(db, review, scheduleAfter(noon), changeOf(review));
}

const columnsOf = ({
  name: table,
  columns,
}: typeof cards | typeof localReviews | typeof outboxEntries) =>
  Object.keys(columns).map((field) => [
    table,
    field.replace(/[A-Z]/g, (big) => `_${big}`).toLowerCase(),
  ]);

test.each([cards, localReviews, outboxEntries].flatMap(columnsOf))(
  'an unreadable value in %s.%s costs no other row',
  async (table, column) => {
    const { db } = await memoryStore();
    fill(db);
    for (const damaged of ["'?'", "x'f1'", '9e999']) {
      db.run(`UPDATE ${table} SET ${column} = ${damaged} WHERE id = 1`);
      const due = db.transaction(() => selectDueCards(db, 'u1', noon, 99));
      expect(due.length).toBeGreaterThanOrEqual(count - 1);
      expect(findReview(db, `m${2 * count}`)).not.toBeNull();
      db.run("UPDATE outbox_entries SET status = 'pending' WHERE id > 1");
      const { study, others } = db.transaction(() => takePendingOutbox(db, 'u1', noon, 99));
      expect(study.length + others.length).toBeGreaterThanOrEqual(count - 1);
    }
  },
);

/** The browser's pool, as far as a store needs it. */
const poolOver = (files: Files) =>
  ({
    OpfsSAHPoolDb: function open() {
      return openRecorded(files).raw;
    },
    exportFile: () => files.get(name),
    importDb: (_: string, bytes: Uint8Array<ArrayBuffer>) => files.set(name, bytes),
    unlink: (path: string) => files.delete(name + path.split('.sqlite')[1]),
    getFileNames: () => [],
  }) as unknown as SAHPoolUtil;

async function pendingAfter(bytes: Uint8Array<ArrayBuffer>): Promise<number> {
  const store = new StoreFile(poolOver(new Map([[name, bytes]])));
  const pending = await store.use((db) => {
    selectDueCards(db, 'u1', noon, 99);
    grade(db, 3 * count);
    takePendingOutbox(db, 'u1', noon, 99);
    return countOutbox(db, 'u1').pending;
  });
  store.close();
  return pending;
}

/** SOAK=600 damages other places for ten minutes. */
const soak = Number(process.env.SOAK ?? 0) * 1000;

test(
  'a damaged byte anywhere leaves a store to work with, and hardly ever costs more than a few changes',
  { timeout: 180_000 + soak },
  async () => {
    const files: Files = new Map();
    fill(prepare(new Database(openRecorded(files).raw))).close();
    const whole = files.get(name) ?? new Uint8Array();
    const dice = new Dice(soak ? Date.now() : 1);
    const end = performance.now() + soak;
    const costly: string[] = [];
    let round = 0;
    for (; round < 300 || performance.now() < end; round++) {
      const bytes = whole.slice();
      const at = round < 100 ? round : dice.below(whole.length);
      bytes[at] = dice.below(256);
      const damage = `byte ${at} became ${bytes[at]}`;
      const pending = await pendingAfter(bytes).catch((cause: unknown) => {
        throw new Error(damage, { cause });
      });
      expect(pending, damage).toBeGreaterThan(0);
      if (pending < count - 5) costly.push(`${damage}: ${pending} left`);
    }
    // Without the head of a page, or the place of a table, nothing in it can be found.
    expect(costly.length, costly.join('\n')).toBeLessThan(round / 250);
  },
);
