/*
 * Runs the session controller against a test server and a simulated device, mostly to see what
 * happens when answers, sign-ins and sign-outs overlap. A `TestDevice` holds what outlives a
 * window (secure store, clock, connection, queue), and each `TestWindow` has its own container and
 * session. Tests start an action without awaiting it, hold the answers back, let a second action
 * overtake it and then release them. What counts at the end is who the window shows and what is
 * left in the store.
 */
import { beforeEach, expect, test } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { ownPrefs } from '../platform/prefs';
import { secureStoreProvider, type SecureStore } from '../platform/secure-store';
import { preferences } from '../preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../preferences/preferences';
import { override } from '../state/provider';
import { accountIdOf, readAccount } from './account';
import { apiClientProvider } from './api';
import { keepCompletedTours, readCompletedTours } from './completed-tours';
import { sessionProvider } from './session';
import { budi, TestDevice, type TestWindow } from './test-device';

let device: TestDevice;
let app: TestWindow;
// Opening the same device again stands for a restart when the result replaces `app`, and for a
// second window when both are kept.
beforeEach(async () => {
  device = new TestDevice();
  app = await device.open();
});

test('nobody known is a guest, without a request', async () => {
  expect([app.who, await device.received('/')]).toEqual(['guest', []]);
});

test('a learner stays signed in over a restart, also without a connection', async () => {
  await app.signIn();
  // The account now has to come from what the device kept. The refresh fails, and `apply` leaves
  // an active session as it is unless the failure ends it.
  device.isOnline = false;
  app = await device.open();
  await app.session.refreshSession(true);
  expect(app.who).toBe(seed.email);
});

test('a sign-in that the connection cuts short is completed later', async () => {
  // The password is accepted but the question whose token it is fails, so the session stays
  // 'resolving' and carries the failure that the form reports. The token is kept, which lets a
  // later refresh finish the sign-in.
  await device.tellServer('faults', { path: '/auth/me', status: 502 });
  const form = await app.signIn();
  expect([form.isDone, form.failure?.is, app.who]).toEqual([false, 'server', 'resolving']);
  await app.session.refreshSession(true);
  expect(app.who).toBe(seed.email);
});

test('a sign-out leaves nothing behind, and no late answer undoes it', async () => {
  await app.signIn();
  const open = device.holdAnswers();
  // This refresh belongs to the generation before the sign-out. `leave` raises the number, so the
  // answer released below fails `isCurrent` and is dropped.
  const refreshing = app.session.refreshSession(true);
  const signingOut = app.session.signOut();
  open();
  await Promise.all([refreshing, signingOut]);
  expect([app.who, device.secure.size]).toEqual(['guest', 0]);
});

test('who leaves is nobody’s learner as soon as their token is gone', async () => {
  await app.signIn();
  const leaving = app.session.endSession();
  // Looked at before `leaving` is awaited: `leave` runs up to the first await of `endSession` and
  // has already set the session to 'resolving'.
  expect(app.who).not.toBe(seed.email);
  await leaving;
});

test('what waits for a renewal of the token does not leave after its learner', async () => {
  await app.signIn();
  // Twenty days make the token due for renewal, so both requests below have to wait for
  // '/auth/refresh' before they can go out.
  device.clock.set(device.clock.now() + 20 * 86_400_000);
  const open = device.holdAnswers();
  const api = app.container.read(apiClientProvider);
  const answers = [
    api.getCached('/api/flashcard/hub', String),
    api.postJson('/api/collection', String, { wordId: 7 }),
  ];
  await device.clock.pass(0);
  expect(await device.received('/auth/refresh')).toHaveLength(1);
  const signingOut = app.session.signOut();
  open();
  await signingOut;
  expect(String(await Promise.all(answers))).toMatch(/ApiFailure.cancelled.*ApiFailure.cancelled/);
  // Neither request reached the server: a cancelled one must not go out later without a token or
  // with somebody else's.
  expect(await device.received('/api')).toEqual([]);
});

test('a sign-out during the renewal of the token does not bring it back', async () => {
  await app.signIn();
  device.clock.set(device.clock.now() + 20 * 86_400_000);
  const open = device.holdAnswers();
  const refreshing = app.session.refreshSession(true);
  await device.clock.pass(0);
  expect(await device.received('/auth/refresh')).toHaveLength(1);
  const signingOut = app.session.signOut();
  // The renewed token arrives when its learner has left. If it were still written, the secure
  // store would hold an entry and the size below would not be 0.
  open();
  await Promise.all([refreshing, signingOut]);
  expect([app.who, device.secure.size]).toEqual(['guest', 0]);
});

test('an answer for the last learner says nothing about the next', async () => {
  await app.signIn();
  const refused = { ok: false, error: 'UNAUTHORIZED' };
  await device.tellServer('faults', { path: '/auth/me', status: 401, body: refused });
  const open = device.holdAnswers();
  const old = app.session.refreshSession(true);
  await device.clock.pass(0);
  // Answers from here on pass at once, while the one already held keeps waiting for `open`. That
  // lets the second sign-in finish before the 401 meant for the first learner arrives.
  device.gate = Promise.resolve();
  await app.signIn(budi);
  open();
  await old;
  expect(app.who).toBe(budi);
});

test('the next learner begins without the choices and the unsent changes of the last', async () => {
  await app.signIn();
  app.container.control(preferencesProvider).applySettingValue('dark', preferences.theme);
  device.queue = ['of Dewi'];
  // There is no sign-out in between. The choices are dropped because `leave` forgets the learner
  // whenever it finds an active session.
  await app.signIn(budi);
  expect([app.who, device.queue]).toEqual([budi, []]);
  expect(app.container.read(preferencesProvider).size).toBe(0);
});

test.each([
  ['ended', 30_000, { tokenNumber: 9 }, 'guest'],
  ['ended, by a clock that is set back', -3_600_000, { tokenNumber: 9 }, 'guest'],
  ['banned', 30_000, { block: { kind: 'BANNED', expiresAt: null, reason: 'spam' } }, 'blocked'],
])('an account that is %s during use is noticed at the next request', async (...given) => {
  const [, later, change, state] = given;
  await app.signIn();
  // The failing request asks for a refresh without force, which is skipped within 30,000 ms of the
  // last one. Exactly 30,000 is no longer below that limit, and an hour back counts as 3,600,000
  // because the distance is taken without its sign.
  device.clock.set(device.clock.now() + later);
  await device.tellServer('learner', { email: seed.email, ...change });
  await app.container.read(apiClientProvider).getFresh('/api/settings/bootstrap', String);
  // The refresh that a failed request sets off is not awaited by that request, so the result has
  // to be polled for.
  await expect.poll(() => [app.who, device.secure.size]).toEqual([state, 0]);
});

test('a guest who has tried a blocked account keeps what they had chosen and seen', async () => {
  const { container } = app;
  container.control(preferencesProvider).applySettingValue('dark', preferences.theme);
  keepCompletedTours(container.read(ownPrefs), new Map([['home', '2026-01-01']]));
  // This session goes from guest to 'resolving' to 'blocked' and is not active in between, so
  // `leave` has no learner to forget, neither here nor at the sign-out.
  await app.signIn('banned@velunkora.test');
  expect(app.who).toBe('blocked');
  await app.session.signOut();
  expect(preferenceValueOf(container.read(preferencesProvider), preferences.theme)).toBe('dark');
  expect(readCompletedTours(container.read(ownPrefs)).size).toBe(1);
});

test('the choices of a blocked learner do not go to the next one, also after a restart', async () => {
  await app.signIn();
  app.container.control(preferencesProvider).applySettingValue('dark', preferences.theme);
  const block = { kind: 'BANNED', expiresAt: null, reason: null };
  await device.tellServer('learner', { email: seed.email, block });
  // Here the session was active when the block was noticed, so the choices are forgotten at that
  // moment and the restart finds none to pass on.
  await app.session.refreshSession(true);
  expect(app.who).toBe('blocked');
  app = await device.open();
  await app.signIn(budi);
  expect(device.queue).toEqual([]);
});

test.each([
  ['a token that grows old during use is renewed', 0, 16, 1],
  ['a clock that is weeks wrong renews nothing', 40, 0, 0],
])('%s', async (_, daysWrong, daysLater, renewals) => {
  const days = 86_400_000;
  // Set before the sign-in, so the token is received under the wrong time. In the second row the
  // clock is 40 days off but no time passes afterwards, and nothing is renewed; in the first, 16
  // days pass after the sign-in and one renewal follows.
  device.clock.set(device.clock.now() + daysWrong * days);
  await app.signIn();
  device.clock.set(device.clock.now() + daysLater * days);
  await app.session.refreshSession(true);
  expect([app.who, (await device.received('/auth/refresh')).length]).toEqual([
    seed.email,
    renewals,
  ]);
});

test('all windows of the device follow', async () => {
  const other = await device.open();
  await app.signIn();
  // Gives the message between the windows a chance to arrive and the other window time to follow.
  await device.clock.pass(0);
  await other.session.refreshSession(true);
  expect(other.who).toBe(seed.email);
  await other.session.signOut();
  await device.clock.pass(0);
  expect([app.who, other.who]).toEqual(['guest', 'guest']);
});

test('what a window asks while another one changes the learner is not kept for the next', async () => {
  const other = await device.open();
  await app.signIn();
  await expect.poll(() => other.who).toBe(seed.email);
  const ask = () =>
    other.container
      .read(apiClientProvider)
      .getCached('/auth/me', (data) => readAccount(data).email);
  // Asks at the very moment the account id changes, which is when an answer for the last learner
  // could slip into the cache. The last line then reads through that cache and has to find the new
  // address.
  other.container.listen(sessionProvider, () => void ask(), accountIdOf);
  await app.signIn(budi);
  await expect.poll(() => other.who).toBe(budi);
  expect(`${await ask()}`).toBe(`Ok(${budi})`);
});

test('a window that asks who is signed in while it follows another one does not stay with the last learner', async () => {
  let reading = Promise.resolve();
  // Shares the device's entries, but each read first waits for the current `reading`. Writes and
  // deletions take effect without that wait.
  const slow: SecureStore = {
    read: (name) => reading.then(() => device.secure.get(name) ?? null),
    write: async (name, text) => void device.secure.set(name, text),
    delete: async (name) => void device.secure.delete(name),
  };
  await app.signIn();
  const other = await device.open([override(secureStoreProvider, () => slow)]);
  expect(other.who).toBe(seed.email);
  let read = () => {};
  // From here the other window's reads hang until `read` is called, so it asks for its account
  // while the store already holds the token of the next learner.
  reading = new Promise((done) => (read = done));
  await app.signIn(budi);
  const asked = other.session.refreshSession(true);
  await app.session.refreshSession(true); // as long as an answer takes
  read();
  await asked;
  await expect.poll(() => other.who).toBe(budi);
});

test('features that follow the account begin anew only for another one', async () => {
  const seen: (string | null)[] = [];
  app.container.listen(sessionProvider, (id) => seen.push(id), accountIdOf);
  await app.signIn();
  await app.session.refreshSession(true);
  await app.session.signOut();
  // A sign-in passes through 'resolving' and a refresh sets the session again, but the listener
  // hears only a changed id: one for the sign-in, none for the refresh, and one null for the
  // sign-out.
  expect(seen).toEqual([expect.any(String), null]);
});
