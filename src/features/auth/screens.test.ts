import { expect, test } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { openScreen } from '../../app/open-screen';
import { apiClientProvider } from '../../core/account/api';
import { sessionProvider } from '../../core/account/session';
import { budi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { ignoreData } from '../../core/network/client';

/** Where the link of the last mail leads. */
async function mailedLink({ device }: TestLearner): Promise<string> {
  const mails = await (await device.server.request('/mails')).text();
  const { pathname, search } = new URL(/href="([^"]+)"/.exec(mails)?.[1] ?? '');
  return pathname + search;
}

test('who wants what needs an account signs in and is there', async () => {
  const learner = await TestLearner.begin();
  const screen = await openScreen(learner, '/friends');
  await screen.fill('Email', ` ${budi} `);
  screen.find('textbox', 'Email').focus();
  await screen.key('Enter');
  expect(document.activeElement).toHaveProperty('type', 'password');
  await screen.fill('Password', 'something');
  await screen.press('Sign in');
  await screen.see("That email and password don't match.");
  await screen.fill('Password', seed.password);
  await screen.key('Enter');
  await screen.see('No friends yet');
  expect(screen.location).toBe('/friends');
});

test('the link in the mail confirms the address, once', async () => {
  const learner = await TestLearner.signedIn();
  const { container } = learner;
  await container.read(apiClientProvider).postJson('/auth/email/send-verify', ignoreData);
  const link = await mailedLink(learner);
  const shown = new Set<string>();
  const watcher = new MutationObserver(() => shown.add(document.body.textContent));
  watcher.observe(document.body, { subtree: true, childList: true });
  await (await openScreen(learner, link)).see('Email verified');
  watcher.disconnect();
  expect([...shown].join()).not.toContain('failed'); // not for a moment either
  expect(container.read(sessionProvider)).toMatchObject({ account: { emailVerified: true } });
  await (await openScreen(learner, link)).see('This link no longer works');
});

test('a forgotten password is replaced through the link in the mail', async () => {
  const learner = await TestLearner.begin();
  let screen = await openScreen(learner, '/auth/reset-password');
  await screen.press('Request a new link');
  await screen.press('Back to sign in');
  await screen.fill('Email', budi);
  await screen.press('Forgot password?');
  await screen.back();
  expect(screen.value('Email')).toBe(budi);
  await screen.press('Forgot password?');
  await screen.press('Back to sign in');
  expect(screen.value('Email')).toBe(budi);
  await screen.press('Forgot password?');
  await screen.press('Send reset link');
  await screen.see('Enter your email.');
  const told = screen.find('alert', /^/);
  await screen.press('Send reset link');
  expect(screen.find('alert', /^/)).not.toBe(told); // read aloud once more
  await screen.fill('Email', 'budi@velunkora');
  await screen.press('Send reset link');
  await screen.see("That email address isn't right.");
  await screen.fill('Email', budi);
  await screen.press('Send reset link');
  await screen.see('Check your email');

  screen = await openScreen(learner, await mailedLink(learner));
  await screen.fill('New password', 'kucing-hitam');
  await screen.fill('Confirm password', 'kucing-putih');
  await screen.press('Save password');
  await screen.see("The two passwords don't match.");
  await screen.fill('Confirm password', 'kucing-hitam');
  learner.device.loseNextAnswer();
  await screen.press('Save password');
  await screen.press('Save password'); // as nobody has told that it is done
  await screen.press('Sign in now');
  await screen.fill('Email', budi);
  await screen.fill('Password', 'kucing-hitam');
  await screen.press('Sign in');
  expect(screen.location).toBe('/');
});

test('who asks for a new password in Settings and changes their mind is back there', async () => {
  const screen = await openScreen(await TestLearner.signedIn(), '/settings/account');
  await screen.press(/^New password/);
  expect(screen.value('Email')).toBe(budi);
  await screen.press('Back');
  expect(screen.location).toBe('/settings/account');
});

test('an account elsewhere, refused and then allowed', async () => {
  const learner = await TestLearner.begin();
  const { browser, server } = learner.device;
  const screen = await openScreen(learner, '/auth/login');
  await screen.press('Continue with GitHub');
  browser.follow('http://velunkora.test/app/auth/callback?error=access_denied');
  await screen.see('Nothing on your account changed.');
  await screen.press('Continue with GitHub');
  const granted = await server.request('/auth/github/grant');
  browser.follow(granted.headers.get('location') ?? '');
  await screen.see('Welcome, Sari');
});

test('whoever is kept out is told why and until when, and can leave', async () => {
  const learner = await TestLearner.signedIn('suspended@velunkora.test');
  const screen = await openScreen(learner, '/auth/login');
  await screen.see(/This account is suspended .* Ends January 1, 2099 .* Unkind messages/);
  await screen.press('Sign out');
  await screen.see('Sign in to your Velunkora account');
  await learner.signIn('banned@velunkora.test');
  await screen.see('This account is banned');
  expect(screen.text).not.toContain('Ends');
});

test('a link that was cut off is told apart from one that is over, or has no line', async () => {
  const learner = await TestLearner.signedIn();
  const screen = await openScreen(learner, '/auth/verify-email');
  await screen.see('This link is incomplete.');
  learner.goTo('none');
  await screen.visit('/auth/verify-email?token=new');
  await screen.see("We couldn't verify your email.");
  learner.goTo('wifi');
  await screen.visit('/auth/verify-email?token=old');
  await screen.see('It was used already, or it is too old.');
  await screen.press('Open Settings');
  expect(screen.location).toBe('/settings/account');
});

test('after a sign-in that failed there is another way, but for who is banned', async () => {
  const learner = await TestLearner.begin();
  const { browser, server } = learner.device;
  const screen = await openScreen(learner, '/auth/error?reason=account_banned');
  await screen.see('This account is banned');
  expect(screen.names('button')).toEqual(['Back to home']);
  await screen.press('Back to home');
  expect(screen.location).toBe('/');
  await screen.visit('/auth/error');
  await screen.see("You aren't signed in to your account.");
  await screen.press('Continue with GitHub');
  const granted = await server.request('/auth/github/grant');
  browser.follow(granted.headers.get('location') ?? '');
  await screen.see('Welcome, Sari');
  expect(screen.location).toBe('/');
});
