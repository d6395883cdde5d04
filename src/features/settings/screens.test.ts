import { expect, test } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { openScreen } from '../../app/open-screen';
import { sessionProvider } from '../../core/account/session';
import { TestLearner } from '../../core/account/test-learner';

async function signedIn(email?: string): Promise<TestLearner> {
  const learner = await TestLearner.begin();
  await learner.signIn(email);
  return learner;
}

test('settings that were never opened before are there without a connection', async () => {
  const learner = await signedIn(seed.email);
  learner.goTo('none');
  const screen = await openScreen(learner, '/settings');
  await screen.see("Region Couldn't load");
  expect(screen.text).toContain('Theme System');
  expect(screen.names('switch')).not.toContain('Leaderboards'); // it would show what nobody knows
  await screen.press(/^Passage text size/);
  await screen.press('Large');
  await screen.see('Passage text size Large');

  learner.goTo('wifi');
  await screen.see('Region Southeast Asia');
  expect(screen.text).not.toMatch(/Couldn't|missing/);

  learner.goTo('none');
  await screen.press(/^Sign out/);
  await screen.press('Sign out');
  expect(learner.container.read(sessionProvider).is).toBe('guest');
});

test('a learner has the link sent that verifies their address, and opens it in another browser', async () => {
  const learner = await signedIn();
  const { server } = learner.device;
  const screen = await openScreen(learner, '/settings');
  learner.goTo('none');
  await screen.press('Send link');
  await screen.see("The link wasn't sent. Check your connection and try again.");
  learner.goTo('wifi');
  await screen.press('Send link');
  await screen.see("We've sent a link to budi@velunkora.test.");

  const mails = await (await server.request('/mails')).text();
  const token = /verify-email\?token=([^"]+)/.exec(mails)?.[1];
  await server.request(`/auth/email/verify?token=${token}`);
  document.dispatchEvent(new Event('visibilitychange')); // back to the application
  await screen.gone('Send link');
});
