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
  await (await openScreen(learner, link)).see('Email verified');
  expect(container.read(sessionProvider)).toMatchObject({ account: { emailVerified: true } });
  await (await openScreen(learner, link)).see('Verification failed');
});
