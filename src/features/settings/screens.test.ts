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
  await screen.press(/^Passage text size/);
  expect(screen.find('button', 'Large').getAttribute('aria-pressed')).toBe('true');
  await screen.press('Large');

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

test('an account is gone once the word was written, and not before', async () => {
  const learner = await signedIn();
  const screen = await openScreen(learner, '/settings');
  await screen.press('Delete account');
  expect(screen.find('button', 'Hold to delete').matches(':disabled')).toBe(true);
  await screen.fill('Type "DELETE" to confirm', 'delete');
  await screen.press('Hold to delete');
  await screen.see('Create a free account');
  expect(learner.container.read(sessionProvider).is).toBe('guest');
});

test("colours of one's own take the place of the theme until they are given up", async () => {
  const learner = await signedIn();
  let screen = await openScreen(learner, '/settings');
  await screen.press(/^Custom palette Not set/);
  await screen.press('Use this palette');
  await screen.see('Your own palette is in use.');
  screen = await openScreen(learner, '/settings');
  expect(screen.text).not.toContain('Custom palette Not set');
  await screen.press(/^Custom palette/);
  await screen.press('Back to preset');
  await screen.gone('Your own palette is in use.');
});

test('a setting is found by its name, and opened where it stands', async () => {
  const screen = await openScreen(await signedIn(seed.email), '/settings');
  await screen.fill('Search settings', 'tours');
  expect(screen.text).not.toContain('Theme');
  await screen.press(/^Guided tours/);
  await screen.see('Theme');
  await screen.press(/^Guided tours/);
  expect(screen.names('button')).toContain('Show again: Play');
});
