import { createServer } from '../server/app';
import { seed } from '../server/shared/learners';
import { studyChange } from '../src/core/data/outbox/queued-change';
import { insertOutboxEntry } from '../src/core/data/stores/outbox-store';
import type { Bench } from './bench';
import { newDevice } from './device';

const reviews = 2000;

/** A learner comes back from a long time without a connection. */
export const bench: Bench = async () => {
  const server = createServer();
  let onServer = 0;
  const fetch = async (address: string, init: RequestInit) => {
    const begin = performance.now();
    const response = await server.fetch(new Request(address, init));
    onServer += performance.now() - begin;
    return response;
  };
  const { db, tokens, api, engine } = await newDevice('u1', 'http://server.test', fetch);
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
