/*
 * Follows the ways into an account from the learner's side: through an outside provider, with a
 * password, and with the links for a new password or a verified address. The provider tests start
 * the launcher, let the simulated browser bring back a link, and then look at the launcher's
 * `problem` and at who is signed in. The form tests submit to the test server and check the
 * message that the learner would read. Tables cover the parsing of links, addresses and passwords,
 * where the edge cases matter more than the path.
 */
import { beforeEach, expect, test } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { ignoreData } from '../network/client';
import { ApiFailure } from '../network/failure';
import { apiClientProvider } from './api';
import { parseAuthCallback, signInUrlFor } from './auth-callback';
import {
  AuthFormState,
  checkNewPassword,
  emailVerificationProvider,
  isValidEmail,
  passwordResetFormProvider,
  passwordResetRequestFormProvider,
} from './auth-forms';
import { resetFormMessage, resetRequestMessage, signInFormMessage } from './auth-messages';
import { authProvidersProvider, signInLauncherProvider } from './provider-sign-in';
import { sessionProvider } from './session';
import { budi, TestDevice, type TestWindow } from './test-device';
import { TestLearner } from './test-learner';

const callback = 'http://localhost:4173/app/auth/callback';

let device: TestDevice;
let app: TestWindow;
beforeEach(async () => {
  device = new TestDevice();
  app = await device.open();
});

/**
 * Functions rather than constants, because some tests replace `app` by a reopened window and must
 * then reach the launcher of the new one.
 */
const launcher = () => app.container.control(signInLauncherProvider);
const state = () => app.container.read(signInLauncherProvider);

/** Says yes on the provider's page, and gives the link that leads back. */
async function grantedLink(): Promise<string> {
  const reply = await device.server.request('/auth/github/grant');
  return reply.headers.get('location') ?? '';
}

test('signs in through a provider', async () => {
  await launcher().startSignIn('github');
  // Ignored while the first sign-in is busy: the browser has one page open, and it is GitHub's.
  await launcher().startSignIn('google'); // a second tap
  expect(device.browser.opened).toEqual(['http://server.test/auth/github?client=android']);
  device.browser.follow(await grantedLink());
  await expect.poll(() => [app.who, state().isBusy]).toEqual(['learner@github.test', false]);
});

test('signs in a guest whose application was closed meanwhile', async () => {
  await launcher().startSignIn('github');
  app = await device.open();
  // The link that the application is started with. It has to be in place before `launcher()` first
  // builds the controller, which takes it up.
  device.browser.launchLink = await grantedLink();
  launcher();
  await expect.poll(() => app.who).toBe('learner@github.test');
});

// What an earlier window began is all that decides whether a launch link counts, so each row
// prepares that and the test then reopens the application with a link that is otherwise good.
test.each([
  ['that was never begun', async () => {}],
  [
    'that was begun a while ago',
    async () => {
      await launcher().startSignIn('github');
      // Eleven minutes, longer than a sign-in that was begun stays open for its link.
      device.clock.set(device.clock.now() + 660_000);
    },
  ],
  [
    'that the learner has given up',
    async () => {
      await launcher().startSignIn('github');
      launcher().giveUp();
    },
  ],
])('a link finishes no sign-in %s', async (_, begin) => {
  await begin();
  app = await device.open();
  device.browser.launchLink = await grantedLink();
  launcher();
  await expect.poll(() => state().problem).toBe('failed');
  // The code was not even sent for an exchange; the link was turned down on the device.
  expect([app.who, await device.received('/auth/mobile')]).toEqual(['guest', []]);
});

// In the first row the link has both an error and a code, and the error wins. A link with neither
// counts as abandoned too, while a code that cannot be exchanged gives 'codeRejected'.
test.each([
  ['refused', `${callback}?error=access_denied&code=x`, 'abandoned'],
  ['come back with nothing', callback, 'abandoned'],
  ['brought a used code', `${callback}?code=sign-in-1`, 'codeRejected'],
])('says so when the provider has %s', async (_, link, problem) => {
  await launcher().startSignIn('google');
  device.browser.follow(link);
  await expect.poll(state).toMatchObject({ isBusy: false, problem });
  expect(app.who).toBe('guest');
});

test('a link nobody asked for takes no learner out of their account', async () => {
  await app.signIn();
  // Builds the controller, so that it is already listening when the unasked link comes in.
  launcher();
  await device.clock.pass(0);
  device.browser.follow(await grantedLink());
  await device.clock.pass(0);
  expect([app.who, await device.received('/auth/mobile')]).toEqual([seed.email, []]);
});

test('a provider whose answer is late takes nobody out of the account they chose meanwhile', async () => {
  await launcher().startSignIn('github');
  const link = await grantedLink();
  const open = device.holdAnswers();
  device.browser.follow(link);
  // Waits until the exchange is under way. `exchangeSignInCode` has then noted its generation, and
  // the sign-in below raises it, so the late token is answered with a cancellation and not
  // accepted.
  await expect.poll(() => device.received('/auth/mobile')).toHaveLength(1);
  device.gate = Promise.resolve();
  await app.signIn(budi);
  open();
  await expect.poll(() => state().isBusy).toBe(false);
  expect(app.who).toBe(budi);
});

test('the buttons work again for a learner who has closed the browser', async () => {
  await launcher().startSignIn('google');
  // The learner is back in the application, where a link should arrive shortly. None has come
  // after 3000 ms, so the launcher stops being busy and calls the sign-in abandoned.
  launcher().expectLink();
  await device.clock.pass(3000);
  expect(state()).toMatchObject({ isBusy: false, problem: 'abandoned' });
  device.browser.canOpen = false;
  await launcher().startSignIn('google');
  expect(state()).toMatchObject({ isBusy: false, problem: 'noBrowser' });
});

test('who signs in another way is not told of the old problem after signing out', async () => {
  await launcher().startSignIn('google');
  device.browser.follow(callback);
  await expect.poll(() => state().problem).toBe('abandoned');
  await app.signIn();
  await app.session.signOut();
  expect(state()).toMatchObject({ isBusy: false, problem: null });
});

// An empty `error` counts as none, so the code is used, and its text form hides the value. An
// empty `code` is a refusal without a reason, hence null. A slash at the end of the path makes it
// another address, and text that is no URL gives `AuthCallbackNone` instead of throwing.
test.each([
  ['https://x.test/app/auth/callback?error=&code=abc', 'AuthCallbackCode(<redacted>)'],
  ['https://x.test/app/auth/callback?error=no&code=abc', 'AuthCallbackRefused(no)'],
  ['https://x.test/app/auth/callback?code=', 'AuthCallbackRefused(null)'],
  ['https://x.test/app/auth/callback/?code=abc', 'AuthCallbackNone()'],
  ['velunkora', 'AuthCallbackNone()'],
])('the link %s', (link, expected) => expect(`${parseAuthCallback(link)}`).toBe(expected));

// The provider's path is added to that of the server without doubling the slash: '/api/' becomes
// '/api/auth/google'. The server's own query is replaced, and its fragment stays.
test.each([
  ['https://x.test', 'https://x.test/auth/google?client=android'],
  ['https://x.test:8/api/?a=1#b', 'https://x.test:8/api/auth/google?client=android#b'],
])('the page for a server at %s', (base, page) => expect(signInUrlFor(base, 'google')).toBe(page));

// Only a real `true` switches a provider on: the text 'true' and the number 1 leave Discord and
// GitHub off. Without a connection or with a list, the result is the same as the defaults, which
// have Google alone.
test.each([
  ['no connection', null],
  ['other types', { google: true, discord: 'true', github: 1 }],
  ['a list', [1]],
])('offers what the server surely has, with %s', async (_, data) => {
  device.isOnline = data !== null;
  await device.tellServer('faults', {
    path: '/auth/providers',
    status: 200,
    body: { ok: true, data },
  });
  // The first read sets off the request; the answer is there for the second read, after the clock
  // has passed.
  app.container.read(authProvidersProvider);
  await device.clock.pass(10);
  const offered = { google: true, discord: false, github: false };
  expect(app.container.read(authProvidersProvider)).toMatchObject(offered);
});

test('offers all that the server has once the connection is back', async () => {
  const learner = await TestLearner.begin();
  learner.goTo('none');
  const { container } = learner;
  container.read(authProvidersProvider);
  await learner.settle();
  expect(container.read(authProvidersProvider)).toMatchObject({ github: false });
  // Nobody asks again by hand: the return of the connection alone has to replace the defaults by
  // the server's answer.
  learner.goTo('wifi');
  await learner.settle();
  expect(container.read(authProvidersProvider)).toMatchObject({ github: true });
});

const required = 'Email and password are required.';
const noAddress = "That email address isn't right. Check it and try again.";
const mismatch = "That email and password don't match. Check them and try again.";

// An undefined message stands for success. Blanks around an address are cut off first, so '   ' is
// as good as empty while the padded address signs in. An unknown address gets the same words as a
// wrong password, so the message does not tell whether an account exists.
test.each([
  ['no password', seed.email, '', required],
  ['blanks', '   ', 'x', required],
  ['half an address', 'dewi@', 'x', noAddress],
  ['a wrong password', seed.email, 'x', mismatch],
  ['a very long one', seed.email, 'x'.repeat(10_000), mismatch],
  ['an address nobody has', 'a@b.c', seed.password, mismatch],
  ['blanks around the address', ` ${seed.email} `, seed.password, undefined],
])('a password sign-in with %s', async (_, email, password, message) => {
  const form = await app.signIn(email, password);
  expect([signInFormMessage(form)?.en, form.isDone]).toEqual([message, message === undefined]);
});

// Each reply has status 200, so the status alone must not count as a sign-in: without a readable
// envelope and a token in it, the learner stays a guest.
test.each([
  ['no JSON', '<html>'],
  ['no envelope', { token: 'x' }],
  ['no token', { ok: true, data: {} }],
  ['half a reply', '{"ok":true,"data":{"tok'],
])('a login answered with %s signs nobody in', async (_, body) => {
  await device.tellServer('faults', { path: '/auth/login', status: 200, body });
  const form = await app.signIn();
  expect(signInFormMessage(form)?.en).toMatch(/try again/i);
  expect(app.who).toBe('guest');
});

const offline = ApiFailure.network({ kind: 'offline' });
// The advice depends on what may have happened. When a new password is sent and no answer comes
// back, the server may have stored it all the same, so the message says that it may already work;
// after an error from the server it says that nothing has changed.
test.each([
  ['a sign-in', signInFormMessage, offline, /^Can't reach Velunkora/],
  ['a sign-in', signInFormMessage, ApiFailure.server(), /^That didn't go through/],
  ['a mail', resetRequestMessage, offline, /Check your connection/],
  ['a mail', resetRequestMessage, ApiFailure.server(), /Try again in a moment/],
  ['a new password', resetFormMessage, offline, /may already work/],
  ['a new password', resetFormMessage, ApiFailure.server(), /hasn't changed/],
])('%s that fails with %3$s', (_, messageOf, failure, message) =>
  expect(messageOf(new AuthFormState({ failure }))?.en).toMatch(message),
);

test('a banned learner learns why', async () => {
  const form = await app.signIn('banned@velunkora.test');
  // The form is done although nobody is let in: `outcomeOf` gives `Ok` for a blocked session too,
  // because it is known whose token it is.
  expect([form.isDone, app.who]).toEqual([true, 'blocked']);
});

test('a forgotten password is replaced by the link of the mail, once', async () => {
  const { container } = app;
  await container.control(passwordResetRequestFormProvider).submit(budi);
  const link = new URL(container.read(passwordResetRequestFormProvider).notice ?? '');
  const token = link.searchParams.get('token');
  await container.control(passwordResetFormProvider).submit(token, 'new-password', 'new-password');
  expect(container.read(passwordResetFormProvider).isDone).toBe(true);
  expect(signInFormMessage(await app.signIn(budi))?.en).toBe(mismatch);
  expect((await app.signIn(budi, 'new-password')).isDone).toBe(true);
  // The form is still done from the first use. A fresh one makes sure that the message below comes
  // from the second use of the token.
  container.invalidate(passwordResetFormProvider);
  await container
    .control(passwordResetFormProvider)
    .submit(token, 'newer-password', 'newer-password');
  expect(resetFormMessage(container.read(passwordResetFormProvider))?.en).toMatch(
    /no longer works/,
  );
});

test('a verified address shows at once', async () => {
  await app.signIn(budi);
  const { container } = app;
  const isVerified = () => {
    const session = container.read(sessionProvider);
    return session.is === 'active' && session.account.emailVerified;
  };
  expect(isVerified()).toBe(false);
  await container.read(apiClientProvider).postJson('/auth/email/send-verify', ignoreData);
  const mails = await (await device.server.request('/mails')).text();
  const token = /token=(verify-\w+)/.exec(mails)?.[1] ?? '';
  const arrive = device.holdAnswers();
  // Its answer is held back from before the verification and still calls the address unverified.
  // Verifying must not settle for it, although a plain `refreshSession` would share a request that
  // is on its way; `refreshAccount` waits for it and asks once more.
  const before = app.session.refreshSession(true);
  await device.clock.pass(0);
  // Lets the verification through while the older answer stays held until `arrive`.
  device.gate = Promise.resolve();
  const verifying = container.control(emailVerificationProvider).verify(token);
  await device.clock.pass(0);
  arrive();
  await Promise.all([before, verifying]);
  expect(isVerified()).toBe(true);
});

// Blanks at the ends are allowed, inside they are not. There has to be something before a single
// @, and a dot after it that is neither the first nor the last character of the domain.
test.each([
  ['a@b.c', true],
  [' a@b.c ', true],
  ['@b.c', false],
  ['a@b@c.d', false],
  ['a@bc', false],
  ['a@.bc', false],
  ['a@bc.', false],
  ['a b@c.d', false],
])('the address "%s"', (address, isValid) => expect(isValidEmail(address)).toBe(isValid));

// Eight characters are enough and seven are not. The confirmation is compared as typed, so a blank
// at its end is a mismatch and is not cut off as it is for addresses.
test.each([
  ['', '', 'missing'],
  ['1234567', '1234567', 'tooShort'],
  ['12345678', '12345678 ', 'mismatch'],
  ['12345678', '12345678', null],
])('the new password "%s" with "%s"', (password, confirmation, problem) =>
  expect(checkNewPassword(password, confirmation)).toBe(problem),
);
