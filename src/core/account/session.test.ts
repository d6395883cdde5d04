import { beforeEach, expect, test } from 'vitest';

import { createServer, type Routes } from '../../../server/app';
import { seed } from '../../../server/learners';
import { clockProvider } from '../platform/clock';
import { networkClassProvider } from '../platform/connectivity';
import { HeldClock } from '../platform/held-clock';
import { MemoryStorage, Prefs, prefsProvider } from '../platform/prefs';
import { secureStoreProvider, type SecureStore } from '../platform/secure-store';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { accountIdOf } from './account';
import {
  apiClientProvider,
  apiSettingsProvider,
  clientIdentityProvider,
  fetchProvider,
} from './api';
import { sessionProvider, signInStepsProvider } from './session';

/** A device that keeps its stores over restarts, and its line to the server. */
class Device {
  readonly storage = new MemoryStorage();
  readonly secure = new Map<string, string>();
  readonly steps: string[] = [];
  isOnline = true;
  container = this.start();
  /** Holds back answers until the test lets them go. */
  gate: Promise<void> = Promise.resolve();

  constructor(readonly routes: Routes) {}

  start(): Container {
    const store: SecureStore = {
      read: async (key) => this.secure.get(key) ?? null,
      write: async (key, text) => void this.secure.set(key, text),
      delete: async (key) => void this.secure.delete(key),
    };
    const identity = { platform: 'android', buildNumber: 1, version: '0.0.1', packageName: 'x' };
    this.container = new Container([
      override(secureStoreProvider, () => store),
      override(prefsProvider, () => new Prefs(this.storage)),
      override(clockProvider, () => new HeldClock(Date.now())),
      override(networkClassProvider, () => 'wifi'),
      override(clientIdentityProvider, () => identity),
      override(apiSettingsProvider, () => ({ baseUrl: 'http://server.test', isVerbose: false })),
      override(fetchProvider, () => async (address, init) => {
        if (!this.isOnline) throw new Error('offline');
        const response = await this.routes.fetch(new Request(address, init));
        await this.gate;
        return response;
      }),
      override(
        signInStepsProvider,
        () =>
          async ({ email }) =>
            void this.steps.push(email),
      ),
    ]);
    return this.container;
  }

  get session() {
    return this.container.control(sessionProvider);
  }

  async signIn(email = seed.email): Promise<void> {
    const login = { email, password: seed.password };
    const api = this.container.read(apiClientProvider);
    const answer = await api.postJson(
      '/auth/login',
      (data) => (data as { token: string }).token,
      login,
    );
    if (answer.is === 'Ok') await this.session.acceptSessionToken(answer.value);
  }

  get state(): string {
    const state = this.container.read(sessionProvider);
    return state.is === 'active' ? state.account.email : state.is;
  }
}

let device: Device;
beforeEach(async () => {
  device = new Device(createServer());
  await device.session.restored;
});

test('nobody known is a guest, without a request', async () => {
  device.isOnline = false;
  device.start();
  await device.session.restored;
  expect(device.state).toBe('guest');
});

test('a learner stays signed in over a restart, also without a connection', async () => {
  await device.signIn();
  expect(device.state).toBe(seed.email);
  device.isOnline = false;
  device.start();
  await device.session.restored;
  expect(device.state).toBe(seed.email);
  expect(device.steps).toEqual([seed.email]); // those of this run wait for the server
  device.isOnline = true;
  await device.session.refreshSession(true);
  await device.session.refreshSession(true);
  expect(device.steps).toEqual([seed.email, seed.email]);
});

test('a sign-out leaves nothing behind, and no late answer undoes it', async () => {
  await device.signIn();
  let open = () => {};
  device.gate = new Promise((resolve) => (open = resolve));
  const refreshing = device.session.refreshSession(true);
  const signingOut = device.session.signOut();
  open();
  await Promise.all([refreshing, signingOut]);
  expect([device.state, device.secure.size]).toEqual(['guest', 0]);
});

test('an answer for the last learner says nothing about the next', async () => {
  await device.signIn();
  let open = () => {};
  device.gate = new Promise((resolve) => (open = resolve));
  await device.routes.request('/test/faults', {
    method: 'POST',
    body: JSON.stringify({
      path: '/auth/me',
      status: 401,
      body: { ok: false, error: 'UNAUTHORIZED' },
    }),
  });
  const old = device.session.refreshSession(true);
  await new Promise((resolve) => setTimeout(resolve, 20));
  device.gate = Promise.resolve();
  await device.signIn();
  open();
  await old;
  expect(device.state).toBe(seed.email);
});

test.each([
  ['ended by the server', { tokenNumber: 9 }, 'guest'],
  ['banned', { block: { kind: 'BANNED', expiresAt: null, reason: 'spam' } }, 'blocked'],
])('an account that is %s cannot go on', async (_, change, state) => {
  await device.signIn();
  const body = JSON.stringify({ email: seed.email, ...change });
  await device.routes.request('/test/learner', { method: 'POST', body });
  await device.session.refreshSession(true);
  expect([device.state, device.secure.size]).toEqual([state, 0]);
});

test('features that follow the account begin anew only for another one', async () => {
  const seen: (string | null)[] = [];
  device.container.listen(sessionProvider, (id) => seen.push(id), accountIdOf);
  await device.signIn();
  await device.session.refreshSession(true);
  await device.session.signOut();
  expect(seen).toEqual([expect.any(String), null]);
});
