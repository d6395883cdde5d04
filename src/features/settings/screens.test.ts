import { expect, test } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { openScreen } from '../../app/open-screen';
import { sessionProvider } from '../../core/account/session';
import { budi, dewi, rina, TestDevice } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { deleteAccount } from './own-data/own-data';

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
  const shown = new Set<string>();
  const watch = new MutationObserver(() => shown.add(document.body.textContent));
  watch.observe(document.body, { subtree: true, childList: true });
  await screen.press('Sign out');
  watch.disconnect();
  expect(learner.container.read(sessionProvider).is).toBe('guest');
  expect([...shown].join()).not.toMatch(/Could not load|Couldn't load/); // nor is it read aloud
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
  expect(screen.find('button', 'Delete now').matches(':disabled')).toBe(true);
  await screen.fill('Type "DELETE" to confirm', 'delete');
  await screen.press('Delete now');
  await screen.see('Create a free account');
  expect(learner.container.read(sessionProvider).is).toBe('guest');
});

test.each([
  ['was never sent', null, "Can't reach Velunkora."],
  ['was not carried out', { path: '/api/user/account', status: 502 }, "That didn't go through."],
  [
    'may have been, as nobody is known by that token',
    { path: '/auth/me', status: 401, body: { ok: false } },
    'Your account may already be deleted.',
  ],
])('who deletes their account and hears nothing is told when it %s', async (_, fault, told) => {
  const learner = await signedIn();
  const screen = await openScreen(learner, '/settings');
  await screen.press('Delete account');
  await screen.fill('Type "DELETE" to confirm', 'DELETE');
  if (fault) await learner.device.tellServer('faults', fault);
  else learner.goTo('none');
  learner.device.loseNextAnswer();
  await screen.press('Delete now');
  await screen.see(told);
});

test('nobody is called back to an account that was deleted, but to one of somebody else', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const other = await TestLearner.signedIn(dewi, new TestDevice(learner.device.server));
  await deleteAccount(other.container);
  await learner.container.control(sessionProvider).refreshAccount();
  const screen = await openScreen(learner, '/');
  await screen.see('Learn Japanese without losing what you learned');

  await learner.signIn(rina);
  await learner.container.control(sessionProvider).signOut();
  await learner.signIn(budi);
  await deleteAccount(learner.container);
  await (await openScreen(learner, '/')).see("You're signed out");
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

test('who may see and reach a learner is the same on their next device', async () => {
  const learner = await signedIn(seed.email);
  let screen = await openScreen(learner, '/settings');
  await screen.press(/^Your profile page/);
  await screen.press(/^Only me/);
  await screen.press(/^Friend requests/);
  await screen.press(/^Friends of friends/);
  for (const name of ['Leaderboards', 'Show up in friend search', 'Juku']) await screen.press(name);
  await screen.pass(5000);

  const next = await TestLearner.signedIn(seed.email, new TestDevice(learner.device.server));
  screen = await openScreen(next, '/settings');
  await screen.see(/Your profile page Only me .* Friend requests Friends of friends/);
  const isOn = (name: string) => screen.find('switch', name).getAttribute('aria-checked');
  expect(['Leaderboards', 'Show up in friend search', 'Juku'].map(isOn)).toEqual(
    Array(3).fill('false'),
  );
  expect(['Friends', 'Rewards'].map(isOn)).toEqual(['true', 'true']);
});

test('a username is taken, free, and then kept for a month', async () => {
  const screen = await openScreen(await signedIn(seed.email), '/settings');
  await screen.press(/^Username @dewi/);
  await screen.fill('Username', 'Madé Ｗ!');
  expect(screen.value('Username')).toBe('madew');
  await screen.fill('Username', 'made_w');
  await screen.press('Save username');
  await screen.see('That username is taken');
  await screen.fill('Username', 'dewi_baru');
  expect(screen.text).not.toContain('taken.');
  await screen.press('Save username');
  await screen.see(/Username @dewi_baru .* Locked until .* Username updated/);
});

test('all is said in the language that was chosen', async () => {
  const screen = await openScreen(await signedIn(seed.email), '/settings');
  await screen.press(/^Language English/);
  await screen.press('Bahasa Indonesia');
  await screen.see(/^Pengaturan .* Bahasa Tersimpan Bahasa Indonesia/);
  await screen.fill('Cari pengaturan', 'qqqq');
  await screen.see('Tidak ada pengaturan yang cocok');
});

test('rows say what they need, what they did, and lead on', async () => {
  const screen = await openScreen(await signedIn(seed.email), '/settings');
  await screen.press('Sound effects');
  await screen.see('Sound effects are off. Turn them on to set the volume.');
  await screen.press('Data saver');
  await screen.press(/^Guided tours 5/);
  await screen.press('Show again: Home');
  await screen.see(
    /Home Not seen yet Shows next time you open that page Help & guide Seen Show again/,
  );
  await screen.back();
  await screen.see('Guided tours 4 / 5');
  await screen.press(/^App version/);
  await screen.see(/Copied$/);
  await screen.press(/^New password/);
  expect(screen.location).toBe('/auth/forgot-password');
});

test('progress is erased once the learner is sure, and the server has done it', async () => {
  const learner = await signedIn(seed.email);
  const screen = await openScreen(learner, '/settings');
  await screen.press('Reset progress');
  await screen.see('Your account, friends and ranked MMR stay.');
  await screen.press('Cancel');
  expect(await learner.device.sent('/api/user/progress')).toEqual([]);
  await learner.device.tellServer('faults', { path: '/api/user/progress', status: 500 });
  await screen.press('Reset progress');
  await screen.press('Reset now');
  await screen.see("That didn't go through. Try again in a moment.");
  await screen.press('Reset progress');
  await screen.press('Reset now');
  await screen.see('Your progress was reset');
  expect(screen.location).toBe('/settings');
});
