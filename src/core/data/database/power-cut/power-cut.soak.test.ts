import { expect, test } from 'vitest';

import { upsertCards } from '../../stores/card-store';
import { storeScheduledGrade } from '../../stores/study-store';
import { changeOf, reviewOf, scheduleAfter, wordCard } from '../../stores/test-cards';
import { outboxEntries } from '../../tables/schema';
import { Database } from '../database';
import { prepare } from '../migrate';
import { takeReleasedForm } from '../released-form';
import { openRecorded } from './recorded-files';
import { everyPowerCut, type DiskLog, type Fate, type Files } from './simulated-disk';

/** SOAK=600 goes on for ten minutes, and loses other sectors each time. */
const soak = Number(process.env.SOAK ?? 0) * 1000;
const usualFates: readonly Fate[] = ['none', 'all', 'torn', 1, 2];
const cards = [1, 2, 3].map(wordCard);

/** What must never be found after a start, whatever has happened before. */
const faults = `
  SELECT 'damaged file' FROM pragma_integrity_check WHERE integrity_check <> 'ok'
  UNION ALL SELECT 'confirmed change missing'
    WHERE (SELECT count(*) FROM outbox_entries WHERE id <= ?1) < ?1
  UNION ALL SELECT 'review and change differ' FROM local_reviews
    WHERE client_mutation_id NOT IN (SELECT client_mutation_id FROM outbox_entries)
  UNION ALL SELECT 'review and card differ' FROM cards WHERE last_review_at IS NOT
    (SELECT max(occurred_at) FROM local_reviews WHERE entity_key = cards.entity_key)`;

/** Looks at what each possible power cut would have left, as long as there is time. */
function firstFault(log: DiskLog, fates = usualFates, end = Infinity) {
  for (const { files, confirmed, ...cut } of everyPowerCut(log, fates)) {
    const found = faultsIn(files, confirmed);
    if (found.length > 0) return { ...cut, found };
    if (performance.now() > end) break;
  }
  return null;
}

function faultsIn(files: Files, confirmed: number): readonly unknown[] {
  const { raw } = openRecorded(files);
  try {
    return prepare(new Database(raw)).raw.selectValues(faults, [confirmed]);
  } catch (error) {
    return [String(error)];
  } finally {
    raw.close();
  }
}

function study(reviews: number, change?: (db: Database) => void): DiskLog {
  const { raw, log } = openRecorded();
  const db = prepare(new Database(raw));
  db.raw.exec('PRAGMA wal_autocheckpoint = 16'); // far more often than usual, so that these are cut too
  change?.(db);
  upsertCards(db, cards);
  for (let number = 1; number <= reviews; number++) {
    const review = reviewOf(cards[number % 3] ?? wordCard(), `m${number}`, number);
    db.transaction(() => storeScheduledGrade(db, review, scheduleAfter(number), changeOf(review)));
    log.confirm();
  }
  return log;
}

test('a power cut harms no confirmed review', { timeout: 180_000 + soak }, () => {
  const end = performance.now() + soak;
  expect(firstFault(study(25))).toBeNull();
  for (let seed = Date.now(); performance.now() < end; seed++) {
    expect(firstFault(study(100), [seed], end)).toBeNull();
  }
});

test('a power cut during an upgrade harms no queued change', () => {
  const { raw, log } = openRecorded();
  const old = new Database(raw);
  takeReleasedForm(old, 1);
  for (const id of ['m1', 'm2']) {
    const { userId: _, ...change } = changeOf(reviewOf(wordCard(), id));
    outboxEntries.insert(old, change);
    log.confirm();
  }
  prepare(old);
  expect(firstFault(log)).toBeNull();
});

/** Without these, the tests above might find nothing because they cannot. */
test.each<[string, string, (db: Database) => void]>([
  [
    'writes that do not belong together',
    'review and change differ',
    (db) => {
      db.transaction = (work) => work();
    },
  ],
  [
    'writes that were not waited for',
    'confirmed change missing',
    (db) => db.raw.exec('PRAGMA synchronous = NORMAL'),
  ],
  [
    'a confirmation that comes too early',
    'confirmed change missing',
    (db) => {
      db.raw.exec('BEGIN');
      db.transaction = (work) => {
        db.raw.exec('COMMIT; BEGIN');
        return work();
      };
    },
  ],
])('a power cut reveals %s', (_, fault, change) => {
  expect(firstFault(study(10, change))?.found).toContain(fault);
});
