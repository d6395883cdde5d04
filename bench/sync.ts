import { createServer } from '../server/app';
import { seed } from '../server/shared/learners';
import { memoryStore } from '../src/core/data/database/memory-store';
import { Answers } from '../src/core/data/outbox/answers';
import { studyChange } from '../src/core/data/outbox/queued-change';
import { insertOutboxEntry } from '../src/core/data/stores/outbox-store';
import { SyncEngine } from '../src/core/data/sync/sync-engine';
import { ApiClient } from '../src/core/network/client';
import { InMemoryTokenStore } from '../src/core/network/token-store';
import { deviceClock } from '../src/core/platform/clock';
import { turnsOfOneWindow } from '../src/core/platform/turns';
import { noWindowLine } from '../src/core/platform/windows';
import type { Bench } from './bench';

const reviews = 2000;

/** A learner comes back from a long time without a connection. */
export const bench: Bench = async () => {
  const { store, db } = await memoryStore();
  const server = createServer();
  const tokens = new InMemoryTokenStore();
  let onServer = 0;
  const fetch = async (address: string, init: RequestInit) => {
    const begin = performance.now();
    const response = await server.fetch(new Request(address, init));
    onServer += performance.now() - begin;
    return response;
  };
  const api = new ApiClient({
    baseUrl: 'http://server.test',
    clock: deviceClock,
    tokens,
    fetch,
    identity: () => ({ platform: 'android', buildNumber: 1 }),
    locale: () => 'id',
  });
  const readToken = (data: unknown) => (data as { readonly token: string }).token;
  const answer = await api.postJson('/auth/login', readToken, seed);
  if (answer.is === 'Ok') await tokens.write(answer.value);
  await api.postJson('/api/collection', () => null, { wordId: 1 });
  const payload = { wordId: 1, direction: 'jp_to_en', grade: 'good' };
  db.transaction(() => {
    for (let index = 0; index < reviews; index++) {
      insertOutboxEntry(db, studyChange('u1', 'review.word', payload, Date.now()));
    }
  });
  const engine = new SyncEngine({
    userId: 'u1',
    answers: new Answers(noWindowLine),
    store,
    api,
    clock: deviceClock,
    takeTurn: turnsOfOneWindow(),
    network: () => 'wifi',
    preferences: () => ({ dataSaver: false, policy: 'wifiOnly' }),
    isWanted: () => true,
  });
  onServer = 0;
  const begin = performance.now();
  const { accepted } = await engine.pushOutbox();
  const total = performance.now() - begin;
  return [
    ['reviews that waited', accepted, ''],
    ["the device's work to push them", total - onServer, 'ms'],
    ["the server's work", onServer, 'ms'],
  ];
};
