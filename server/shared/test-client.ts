import { beforeEach } from 'vitest';

import type { UiLocale } from '../../src/core/models/account';
import { createServer } from '../app';
import { Worlds } from '../worlds';
import { seed } from './learners';
import type { Json } from './reply';
import type { Routes } from './routes';
import { issueToken } from './tokens';
import type { Learner, World } from './world';

/** Has studied for a while. */
export const dewi = seed.email;
/** Has just begun. */
export const budi = 'budi@velunkora.test';

/**
 * Asks the server, a new one in each test, whose past ends at the time that the test has set before. Who
 * has no name is a guest:
 *
 *     const { ask, send } = new TestClient(budi);
 *     await ask('/api/user/home'); // what the answer tells
 *     await ask('/api/collection', { wordId: 1 }); // by POST
 *     await send('DELETE /api/collection/1'); // the whole answer, and its status
 */
export class TestClient {
  server!: Routes;
  world!: World;
  private headers: Readonly<Record<string, string>> = {};

  constructor(usual: string | null = null, locale: UiLocale = 'en') {
    beforeEach(() => {
      const worlds = new Worlds();
      this.world = worlds.named('').world;
      this.server = createServer(worlds);
      this.speak(locale);
      this.become(usual);
    });
  }

  learner = (email: string): Learner => {
    const learner = this.world.learnerByEmail(email);
    if (!learner) throw new Error(`${email} is not there.`);
    return learner;
  };

  /** Whoever asks from now on. */
  become = (who: string | Learner | null): this => {
    const { authorization: _, ...headers } = this.headers;
    const learner = typeof who === 'string' ? this.learner(who) : who;
    const token = learner && issueToken(this.world, learner);
    this.headers = { ...headers, ...(token && { authorization: `Bearer ${token}` }) };
    return this;
  };

  speak = (locale: UiLocale): void => {
    this.headers = { ...this.headers, 'x-ui-locale': locale };
  };

  ask = async <T = Json>(request: string, body?: object): Promise<T> =>
    (await this.send<T>(request, body)).data;

  send = async <T = Json>(request: string, body?: object): Promise<Reply<T>> => {
    const [path = '', method = body ? 'POST' : 'GET'] = request.split(' ').reverse();
    const sent = { method, headers: this.headers, ...(body && { body: JSON.stringify(body) }) };
    const reply = await this.server.request(path, sent);
    return { ...((await reply.json()) as Reply<T>), status: reply.status };
  };
}

interface Reply<T> {
  readonly status: number;
  readonly data: T;
  readonly total?: number;
  readonly code?: string;
  readonly sessionId?: string;
}
