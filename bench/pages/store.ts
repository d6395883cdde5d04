/*
 * Puts two functions on the window: one fills the database through a worker, the other times
 * operations of the store. `fill` has to come first, since the timed queries ask for the user and
 * the keys that it writes. Each run opens a new client with its own worker, and the samples of all
 * runs gather in the same arrays.
 */
import type { Store } from '../../src/core/data/database/operations';
import { StoreClient } from '../../src/core/data/database/store-client';
import { changeOf, reviewOf, scheduleAfter, wordCard } from '../../src/core/data/stores/test-cards';
import { newUuid } from '../../src/core/records/uuid';
import { sessionStarter } from './session';

declare global {
  interface Window {
    readonly storeBench: typeof storeBench;
  }
}

/** What a measurement asks of this page. */
const storeBench = { fill, measure };
Object.assign(window, { storeBench });

async function fill(): Promise<void> {
  const worker = new Worker(new URL('./fill-store.ts', import.meta.url), { type: 'module' });
  // Waits for the message that the worker posts once the file is closed, so ending it cannot cut
  // off a write.
  await new Promise((filled) => worker.addEventListener('message', filled));
  worker.terminate();
}

async function measure(runs: number) {
  const times = {
    opening: [] as number[],
    queue: [] as number[],
    review: [] as number[],
    session: [] as number[],
    cram: [] as number[],
    count: [] as number[],
  };
  for (let run = 0; run < runs; run++) {
    const client = new StoreClient(startWorker, () => {});
    const { store } = client;
    // The first query on a new client, so its time takes in whatever opening is still to be done.
    times.opening.push(await timeOf(() => store.countOutbox('u1')));
    for (let round = 1; round <= 20; round++) {
      times.queue.push(await timeOf(() => store.selectDueCards('u1', now, 200)));
      // Round 1 asks for words 37, 2036 and so on up to 97988, and round 20 ends at 98691, so the
      // keys stay within the 100,000 cards.
      times.cram.push(await timeOf(() => store.selectCards('u1', { keys: drawn(round) })));
      // Grades another word each time: run 2, round 5 takes word 2005. Rounds stay below 1000, so
      // runs never share one.
      times.review.push(await timeOf(() => study(store, run * 1000 + round)));
    }
    times.count.push(await timeOf(() => store.countCards('u1', now)));
    // Prepared outside `timeOf`, so that only the loading counts.
    const startSession = await sessionStarter(store, now);
    for (let round = 1; round <= 5; round++) times.session.push(await timeOf(startSession));
    client.close();
    await new Promise((done) => setTimeout(done, 500));
  }
  return times;
}

/**
 * Months count from zero, so this is 2 January 2026, one day after the earliest due date among the
 * filled cards.
 */
const now = Date.UTC(2026, 0, 2);

/** Fifty cards from here and there. */
const drawn = (round: number) =>
  Array.from({ length: 50 }, (_, place) => `${round * 37 + place * 1999}:jp_to_en`);

function study(store: Store, wordId: number): Promise<unknown> {
  const review = reviewOf(wordCard(wordId), newUuid(), now);
  return store.storeScheduledGrade(review, scheduleAfter(now), changeOf(review));
}

const startWorker = () =>
  new Worker(new URL('../../src/core/data/database/worker.ts', import.meta.url), {
    type: 'module',
  });

async function timeOf(run: () => Promise<unknown>): Promise<number> {
  const begin = performance.now();
  await run();
  return performance.now() - begin;
}
