/*
 * Runs as a worker that fills the database file with one SQL script and then reports to whoever
 * started it. The cards go in first, because the script picks the reviews from them.
 */
import { openStoreFile } from '../../src/core/data/database/store-file';

/**
 * A learner of many years: 100,000 cards, each reviewed three times, and 2,000 of them due. 500 reviews wait
 * to be sent.
 */
const fill = `
  INSERT INTO cards (user_id, kind, entity_key, word_id, direction, source, collected_at, state, due,
      interval_days, reps, stability, difficulty, last_review_at, server_updated_at)
    WITH RECURSIVE word(id) AS (SELECT 1 UNION ALL SELECT id + 1 FROM word WHERE id < 100000)
    SELECT 'u1', 'word', id || ':jp_to_en', id, 'jp_to_en', 'lesson', '2020-01-01T00:00:00.000Z', 'review',
      strftime('%Y-%m-%dT%H:%M:%S.000Z', '2026-01-01', '+' || (id * 7919 % 100000) || ' minutes'),
      30.5, 3, 21.4, 5.1, '2025-12-01T10:20:30.123Z', '2025-12-01T10:20:31.456Z'
    FROM word;
  INSERT INTO local_reviews (client_mutation_id, user_id, card_kind, entity_key, grade, occurred_at, acknowledged_at)
    SELECT lower(hex(randomblob(16))), 'u1', 'word', entity_key, 'good',
      strftime('%Y-%m-%dT%H:%M:%S.000Z', '2020-01-01', '+' || (cards.id + 100000 * time.value) || ' minutes'),
      '2025-12-01T10:20:31.456Z'
    FROM json_each('[0, 1, 2]') AS time, cards;
  INSERT INTO local_reviews (client_mutation_id, user_id, card_kind, entity_key, grade, occurred_at)
    SELECT lower(hex(randomblob(16))), 'u1', 'word', entity_key, 'good', '2026-01-01T20:00:00.000Z'
    FROM cards ORDER BY due DESC LIMIT 500;`;

async function fillStore(): Promise<void> {
  const file = await openStoreFile();
  await file.use((db) => {
    // Both settings come before the transaction, since SQLite does not let `synchronous` change
    // inside one. A negative cache size counts in KiB, so this allows about 500 MB.
    db.raw.exec('PRAGMA cache_size = -500000; PRAGMA synchronous = OFF');
    // One transaction around the whole script spares a commit for each statement.
    db.transaction(() => db.raw.exec(fill));
  });
  file.close();
}

// The message goes out only after the file is closed, so the receiver may end this worker at once.
// A failure is raised as an error and posts no message.
fillStore().then(
  () => self.postMessage('filled'),
  (error: unknown) => reportError(error),
);
