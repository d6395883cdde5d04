/*
 * Puts together a client's store, API client and sync engine in memory, so that syncing can be
 * measured without a browser. The parts share one store, one token store and one clock, and are
 * handed back together. The caller supplies `fetch` and so decides how requests travel.
 */
import { memoryStore } from '../src/core/data/database/memory-store';
import { Answers } from '../src/core/data/outbox/answers';
import { SyncEngine } from '../src/core/data/sync/sync-engine';
import { ApiClient } from '../src/core/network/client';
import type { Fetch } from '../src/core/network/engine';
import { InMemoryTokenStore } from '../src/core/network/token-store';
import { deviceClock } from '../src/core/platform/clock';
import { MemoryStorage } from '../src/core/platform/memory-storage';
import { Prefs } from '../src/core/platform/prefs';
import { turnsOfOneWindow } from '../src/core/platform/turns';
import { noWindowLine } from '../src/core/platform/windows';

/** The store and the sync of a learner's new device, without pages. */
export async function newDevice(userId: string, baseUrl: string, fetch: Fetch) {
  const { store, db } = await memoryStore();
  const tokens = new InMemoryTokenStore();
  const api = new ApiClient({
    baseUrl,
    clock: deviceClock,
    tokens,
    fetch,
    identity: () => ({ platform: 'android', buildNumber: 1 }),
    locale: () => 'id',
  });
  // The engine gets the same `store` and `api` that are returned, so a caller can look into the
  // store after a sync. No sync is asked for here; that is left to the caller.
  const engine = new SyncEngine({
    userId,
    answers: new Answers(noWindowLine),
    store,
    api,
    clock: deviceClock,
    takeTurn: turnsOfOneWindow(),
    network: () => 'wifi',
    preferences: () => ({ dataSaver: false, policy: 'wifiOnly' }),
    isWanted: () => true,
    own: new Prefs(new MemoryStorage()),
    onTaken: () => {},
  });
  return { store, db, tokens, api, engine };
}
