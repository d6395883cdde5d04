/*
 * Sets up what loads a review session from a given store, with a network that refuses each
 * request, and returns a function that loads one session. The preparation runs once, outside that
 * function, so a caller can time the loading alone. The contents of due cards are stored
 * beforehand, because nothing can be fetched later.
 */
import type { Store } from '../../src/core/data/database/operations';
import { LibraryCache } from '../../src/core/data/library-cache';
import { ApiClient } from '../../src/core/network/client';
import { deviceClock as clock } from '../../src/core/platform/clock';
import { turnsOfOneWindow } from '../../src/core/platform/turns';
import { ReviewContentCache } from '../../src/features/flashcards/data/review-content-cache';
import type { ReviewLine } from '../../src/features/flashcards/data/review-line';
import { WordCardContent } from '../../src/features/flashcards/kinds/word-card';
import { QueueRepository } from '../../src/features/flashcards/session/queue-repository';
import { ReviewLaunchRequest } from '../../src/features/flashcards/types';

const request = new ReviewLaunchRequest({ deck: 'all', mode: 'scheduled' });

/** Finds the cards for a session, on a device without a connection. */
export async function sessionStarter(store: Store, now: number): Promise<() => Promise<unknown>> {
  const kept = new LibraryCache(store, clock);
  const contents = new ReviewContentCache(kept, 'u1', turnsOfOneWindow());
  // Asks for far more cards than the 60 of a session, so that contents are at hand for whichever
  // of these the queue picks.
  const due = await store.selectDueCards('u1', now, 800);
  await contents.storeCardContents(due.map(({ wordId }) => contentOf(wordId ?? 0)));
  const api = new ApiClient({
    baseUrl: 'http://server.test',
    clock,
    identity: () => ({ platform: 'android', buildNumber: 1 }),
    locale: () => 'en',
    fetch: () => Promise.reject(new Error('offline')),
  });
  const line: ReviewLine = {
    ownerId: 'u1',
    store,
    api,
    clock,
    contents,
    engine: null,
    // The same moment by which the due cards were selected above, so the queue and the stored
    // contents agree on what is due.
    now: () => now,
    takeTurn: turnsOfOneWindow(),
    language: () => 'en',
    isWanted: () => true,
  };
  const queues = new QueueRepository(line);
  return async () => {
    const { items } = await queues.loadSessionQueue(request, { cards: 20, grammar: 5 });
    // A session of another size would take another time, so it fails here and does not slip into
    // the figures.
    if (items.length !== 60) throw new Error(`A session of ${items.length} cards`);
  };
}

/**
 * The words differ only in their id; the text is the same for all.
 */
const contentOf = (wordId: number) =>
  new WordCardContent({
    wordId,
    direction: 'jp_to_en',
    expression: '飲み物',
    kana: 'のみもの',
    romaji: 'nomimono',
    jlptLevel: 'n5',
    meanings: ['drink', 'beverage'],
    partOfSpeech: ['noun'],
  });
