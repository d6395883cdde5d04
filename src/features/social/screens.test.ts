import { expect, onTestFinished, test, vi } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { accountIdOf } from '../../core/account/account';
import { sessionProvider } from '../../core/account/session';
import { dewi, TestDevice } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { feedbackRepositoryProvider } from './feedback/feedback-repository';
import { sendFriendRequest } from './search/befriending';

test('a learner answers who asks, and asks others', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/friends');
  await screen.press('Accept', { beside: 'Bagas Pratama' });
  await screen.see('You and Bagas Pratama are friends now');
  await screen.press('Decline', { beside: 'Nadia Putri' });
  await screen.see('Declined the request from Nadia Putri');
  await screen.press('Withdraw');
  await screen.press('Withdraw'); // and says so again when asked
  await screen.see('Request to Farhan Hakim withdrawn');
  expect(screen.names('heading').slice(1)).toEqual(['Your friends']);

  await screen.press('Find people');
  await screen.fill('Search by name or @username', '@rina');
  await screen.press('Add friend');
  await screen.see('Pending');
  await screen.back();
  await screen.see(/Waiting on a reply Rosarina H\./);
});

test('who has just asked stands on the list, also where it was open before', async () => {
  const learner = await TestLearner.signedIn();
  const id = accountIdOf(learner.container.read(sessionProvider)) ?? '';
  const screen = await openScreen(learner, '/friends');
  await screen.see('No friends yet');
  const other = await TestLearner.signedIn(dewi, new TestDevice(learner.device.server));
  await sendFriendRequest(other.container, { id, displayName: 'Budi' });
  await screen.visit('/notifications');
  await screen.press(/Dewi wants to be your friend/);
  expect(screen.location).toBe('/friends');
  await screen.press('Accept');
  await screen.see('You and Dewi are friends now');
});

test('from the list to a friend, who is blocked there and unblocked in the settings', async () => {
  const learner = await TestLearner.signedIn(dewi);
  let screen = await openScreen(learner, '/friends');
  await screen.press('Made Wirawan');
  await screen.see('Your friend');
  await screen.press('More for Made Wirawan');
  await screen.press('Block');
  await screen.press('Block Made Wirawan');
  await screen.see('Made Wirawan is blocked');
  expect(screen.names('button')).not.toContain('Made Wirawan');

  screen = await openScreen(learner, '/settings/privacy/blocked');
  await screen.press('Unblock');
  await screen.see('Nobody blocked yet');
});

test('who is blocked without a connection is gone from the list at once', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/friends');
  await screen.press('Nadia Putri'); // who has asked to be a friend
  await screen.see('Joined');
  learner.goTo('none');
  for (const name of ['Nadia Putri', 'Made Wirawan']) {
    await screen.press(`More for ${name}`);
    await screen.press('Block');
    await screen.press(`Block ${name}`);
    expect(screen.location).toBe('/friends');
    expect(screen.names('button')).not.toContain(name);
  }
});

test('a profile tells its owner who sees it, and others how to become friends', async () => {
  const whoSees = 'Anyone with the link can open this page';
  let screen = await openScreen(await TestLearner.signedIn(dewi), '/u/dewi');
  await screen.see(whoSees);
  expect(screen.names('button')).not.toContain('Add friend');

  const learner = await TestLearner.signedIn();
  screen = await openScreen(learner, '/u/dewi');
  expect(screen.text).not.toContain(whoSees);
  expect(screen.names('button')).not.toContain('Sign in');
  await screen.press('Add friend');
  await screen.see('Request sent');
  expect(await learner.device.sent('/api/friends/request')).toHaveLength(1);

  screen = await openScreen(await TestLearner.begin(), '/u/dewi');
  expect(screen.names('button')).not.toContain('Add friend');
  await screen.press('Sign in');
  expect(screen.location).toBe('/auth/login');
});

test('a report reaches the moderators with its reason', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/friends');
  await screen.press('More for Kenji Watanabe');
  await screen.press('Report');
  await screen.press('Cheating in matches');
  await screen.fill('Details (optional)', 'Yesterday at nine');
  await screen.press('Send report');
  await screen.see('Report sent to the moderators');
  const said = { reportReason: 'cheating', message: 'Yesterday at nine' };
  expect(await learner.device.sent('/api/feedback')).toMatchObject([said]);
});

test('a message to the team becomes a conversation', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/feedback');
  await screen.press('Send feedback');
  await screen.press('Bug');
  await screen.fill('Message', 'No sound');
  await screen.press('Send anonymously');
  await screen.press('Send');
  const said = { category: 'bug', message: 'No sound', anonymous: true };
  expect(await learner.device.sent('/api/feedback')).toMatchObject([said]);

  await screen.fill('Write a reply or add details', 'On my old phone');
  await screen.press('Reply');
  await screen.see(/No sound .* On my old phone .* No reply yet/);
  expect(screen.value('Write a reply or add details')).toBe('');

  await screen.visit('/about');
  const desk = await (await learner.device.server.request('/feedback')).text();
  const [, form = ''] = /action="([^"]+)"/.exec(desk) ?? [];
  await learner.device.server.request(form, { method: 'POST', body: 'body=Thank+you' });
  await screen.back();
  await screen.see('Thank you');
  await screen.back();
  await screen.press(/^Bug \w+ \d+, \d+ No sound Anonymous$/);
  await screen.see('On my old phone');
});

test('whoever is kept out can still write to the team', async () => {
  const learner = await TestLearner.signedIn('suspended@velunkora.test');
  const screen = await openScreen(learner, '/auth/login');
  await screen.press('Contact support');
  await screen.fill("The account's email address", 'me@velunkora.test');
  await screen.fill('Message', 'What did I do?');
  await screen.press('Send');
  await screen.see('Your message is in the queue.');
  expect(screen.location).toBe('/auth/login');
  await screen.press('Contact support');
  expect(screen.value('Message')).toBe('');
  expect(await learner.device.sent('/api/feedback')).toMatchObject([
    { message: 'What did I do?\n\nme@velunkora.test' },
  ]);
});

test('who is blocked on their page is no longer looked at', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/friends');
  await screen.press('Kenji Watanabe');
  await screen.press('More for Kenji Watanabe');
  await screen.press('Block');
  await screen.press('Cancel');
  expect(screen.location).toMatch(/^\/u\//);
  await screen.press('More for Kenji Watanabe');
  await screen.press('Block');
  await screen.press('Block Kenji Watanabe');
  expect(screen.location).toBe('/friends');
});

test('a friend is removed, and a request withdrawn, by who is sure', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/friends');
  for (const press of ['Withdraw', 'Cancel', 'Remove Tiara Lestari', 'Cancel']) {
    await screen.press(press);
  }
  expect(screen.text).toMatch(/Farhan Hakim .* Tiara Lestari/);
  expect(await learner.device.sent('/api/friends')).toEqual([]);
  await screen.press('Remove Tiara Lestari');
  await screen.press('Remove');
  await screen.see('Tiara Lestari is no longer on your list');
  expect(screen.names('button')).not.toContain('Tiara Lestari');
  for (const [name, path] of [
    ['Nadia Putri', '/u/nadia'],
    ['Farhan Hakim', '/u/farhan_h'],
  ] as const) {
    await screen.press(name);
    expect(screen.location).toContain(path);
    await screen.back();
  }
});

test('a request that the server refuses stays, and one nobody answered can only be put away', async () => {
  const learner = await TestLearner.signedIn(dewi);
  let screen = await openScreen(learner, '/friends');
  await learner.device.refuseNext('/api/friends');
  await screen.press('Accept', { beside: 'Bagas Pratama' });
  await screen.see(/Waiting for you \(2\) .* That didn't go through/);
  const tenHours = 10 * 60 * 60_000;
  learner.device.clock.set(Date.now() + tenHours); // wrong, and the server knows better
  screen = await openScreen(learner, '/friends');
  await screen.see(/Bagas Pratama \dh left/);
  vi.useFakeTimers({ now: Date.now() + tenHours, toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  screen = await openScreen(learner, '/friends');
  await screen.see(/Bagas Pratama Seven days passed with no answer Dismiss/);
  await screen.press('Dismiss');
  await screen.see(/Waiting for you \(1\)/);
  expect(screen.names('button')).not.toContain('Bagas Pratama');
});

test.each([
  ['/friends', 'Your friends'],
  ['/feedback', 'Nothing sent yet'],
  ['/settings/privacy/blocked', 'Nobody blocked yet'],
  ['/u/dewi', 'Joined'],
])('%s is there once there is a connection', async (path, words) => {
  const learner = await TestLearner.signedIn(dewi);
  learner.goTo('none');
  const screen = await openScreen(learner, path);
  await screen.see("You're offline");
  expect(screen.text).not.toContain(words);
  learner.device.isOnline = true; // which the device has not noticed
  await screen.press('Try again');
  await screen.see(words);
  expect(screen.text).not.toContain('offline');
});

test('people are found by two letters, each with what can be done', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/friends');
  await screen.press('Find people');
  const name = 'Search by name or @username';
  await screen.fill(name, 'k');
  await screen.key('Enter');
  expect(await learner.device.received('/api/friends/search')).toEqual([]);
  await screen.fill(name, 'zzzz');
  await screen.key('Enter');
  await screen.see('Nobody matches "zzzz"');
  await screen.fill(name, 'ken');
  await screen.see(/Results for "ken" Kenji Watanabe @kenji.w Already friends/);
  await screen.fill(name, 'ma');
  await screen.see(/Made Wirawan @made_w Already friends .* Permata Sari @permata.n4 Add friend/);
  learner.goTo('none');
  await screen.fill(name, 'rin');
  await screen.see('Search failed');
  expect(screen.text).not.toContain('Made Wirawan');
  learner.goTo('wifi');
  await screen.press('Try again');
  await screen.see(/Results for "rin" .* @rosarina Add friend/);
});

test('a profile that is not for all says so, and its owner changes who sees it', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/u/nobody_here');
  await screen.see("Can't open @nobody_here");
  await screen.visit('/u/dewi');
  await screen.press('Change who sees it');
  expect(screen.location).toBe('/settings/privacy');
  const guest = await openScreen(await TestLearner.begin(), '/feedback');
  await guest.press('Sign in');
  expect(guest.location).toBe('/auth/login');
});

test('what was begun in a message stays until it is sent, and the day has its limit', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/feedback');
  for (const left of [3, 2, 1]) {
    await screen.press('Send feedback');
    await screen.see(`${left} of 3 left today`);
    expect(screen.find('textbox', 'Message').matches(':disabled')).toBe(true);
    await screen.press('General');
    expect(screen.find('button', 'Send').matches(':disabled')).toBe(true);
    await screen.fill('Message', `Message ${left}`);
    await screen.back();
    await screen.press('Send feedback');
    expect(screen.value('Message')).toBe(`Message ${left}`);
    await screen.press('Send');
    await screen.back();
  }
  await screen.press('Send feedback');
  await screen.see("Today's limit is used up");
});

test('how much may still be written is asked again when the learner comes back', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/feedback');
  await screen.visit('/about');
  const written = { category: 'bug', text: 'No sound', anonymous: false } as const;
  const fromElsewhere = learner.container.read(feedbackRepositoryProvider);
  for (const id of ['1', '2', '3']) await fromElsewhere.submitFeedback({ written, id }, {});
  await screen.back();
  await screen.press('Send feedback');
  await screen.see("Today's limit is used up");
});
