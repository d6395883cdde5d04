import { expect, onTestFinished, test, vi } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { apiClientProvider } from '../../core/account/api';
import { budi, dewi, TestDevice } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('what is thrown away can be taken back for five seconds', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/notifications');
  await screen.press('Delete notification', { beside: 'New texts to read' });
  expect(screen.text).not.toContain('New texts to read');
  await screen.press('Undo');
  await screen.see('New texts to read');
  await screen.press('Delete notification', { beside: '50 words in your collection' });
  await screen.pass(5000);
  expect(await learner.device.sent('/api/notifications')).toHaveLength(1);
});

test('a notice that is opened leads on and is read, and so are all at once', async () => {
  const learner = await TestLearner.signedIn(dewi);
  let screen = await openScreen(learner, '/notifications');
  await screen.press('Unread');
  expect(screen.text).not.toContain('50 words in your collection');
  await screen.press(/New texts to read/);
  expect(screen.location).toBe('/reading');
  await screen.back();
  expect(screen.names('button')).toContain('Notifications'); // the bell counts none

  await learner.device.tellServer('notify', { email: dewi, kind: 'social', title: 'Halo' });
  screen = await openScreen(learner, '/notifications');
  await screen.press('Mark all read');
  await screen.see('Marked 1 notification as read');
  await screen.press('Unread');
  await screen.see('No unread notifications Switch to All to see older ones.');
});

test.each([
  [1, 'Notifications, 1 unread', 'Marked 1 notification as read'],
  [100, 'Notifications, 100 unread', 'Marked 100 notifications as read'],
])('the bell counts %i, and leads to what is unread', async (count, name, marked) => {
  const device = new TestDevice();
  for (let news = 1; news <= count; news++) {
    await device.tellServer('notify', { email: budi, kind: 'system', title: `News ${news}` });
  }
  const screen = await openScreen(await TestLearner.signedIn(budi, device), '/');
  await screen.press(name);
  await screen.see(
    new RegExp(`Unread Notice, Account and security News ${count} .* Just now Unread`),
  );
  await screen.press('Mark all read');
  await screen.see(marked);
  expect(screen.find('button', 'Mark all read').matches(':disabled')).toBe(true);
});

test('a guest is invited, and a learner without a connection asked to try again', async () => {
  let screen = await openScreen(await TestLearner.begin(), '/notifications');
  await screen.press('Sign in');
  expect(screen.location).toBe('/auth/login');
  const learner = await TestLearner.signedIn(dewi);
  learner.goTo('none');
  screen = await openScreen(learner, '/notifications');
  await screen.see("You're offline");
  learner.goTo('wifi');
  await screen.see('New texts to read');
});

test('who was told nothing yet reads what will be there', async () => {
  const screen = await openScreen(await TestLearner.signedIn(), '/notifications');
  await screen.see('No notifications yet');
  await screen.press('Unread');
  expect(screen.text).not.toContain('Switch to All');
  await screen.press('All');
  await screen.see('No notifications yet');
});

test('who has nothing unread is led to the others where there are some', async () => {
  const device = new TestDevice();
  await device.tellServer('notify', { email: budi, kind: 'system', title: 'News' });
  const screen = await openScreen(await TestLearner.signedIn(budi, device), '/notifications');
  await screen.press('Mark all read');
  await screen.press('Delete notification');
  await screen.press('Unread');
  await screen.see('No unread notifications');
  expect(screen.text).not.toContain('Switch to All');
  await screen.press('Undo');
  await screen.see('No unread notifications Switch to All to see older ones.');
});

test('what was read in a tunnel is not new again behind it', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/notifications');
  learner.goTo('none');
  await screen.press('Mark all read');
  await screen.visit('/');
  learner.goTo('wifi');
  await screen.pass(1000);
  const news = screen.names('button').filter((name) => name.startsWith('Notifications'));
  expect(news).toEqual(['Notifications']);
});

test.each([0, 3, -3])(
  'what was read in a tunnel is so after a new start there, by a clock that is %i days ahead',
  async (ahead) => {
    const learner = await TestLearner.signedIn(dewi);
    const { clock } = learner.device;
    clock.set(clock.now() + ahead * 86_400_000);
    const open = () => {
      learner.container.read(apiClientProvider).skew.offset = -ahead * 86_400_000;
      return openScreen(learner, '/notifications');
    };
    const screen = await open();
    learner.goTo('none');
    await screen.press('Mark all read');
    await learner.open();
    const again = await open();
    await again.see('New texts to read');
    expect(again.find('button', 'Mark all read').matches(':disabled')).toBe(true);
  },
);

test('what a learner has come to see is read, and what came since is not', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/', { calls: true });
  const pass = async () => {
    vi.setSystemTime(Date.now() + 60_000);
    await screen.pass(60_000);
  };
  const tell = async (title: string, link = '/friends') => {
    await pass();
    const notice = { email: dewi, kind: 'social', title, link };
    await learner.device.tellServer('notify', notice);
    await pass();
  };
  const bell = () => screen.names('button').find((name) => name.startsWith('Notifications'));
  await tell('Nadia');
  await tell('Bagas');
  for (let answer = 0; answer < 5; answer++) await tell('An answer', `/feedback/${answer}`);
  expect(bell()).toBe('Notifications, 8 unread');
  await screen.visit('/friends');
  await tell('Rizky');
  await screen.back();
  expect(bell()).toBe('Notifications, 7 unread');
});

test('a call that was closed is over, also for the next start; a new one comes', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const link = '/play/tournament/t';
  const call = (title: string) =>
    learner.device.tellServer('notify', { email: dewi, kind: 'tournament', title, link });
  const start = async () => {
    await learner.open();
    return openScreen(learner, '/dictionary', { calls: true });
  };
  await call('Your match is ready');
  let screen = await start();
  await screen.see('Your match is ready');
  screen = await start();
  await screen.see('Your match is ready'); // nobody has closed it
  await screen.press('Close');
  await screen.visit('/play/versus/m');
  await screen.back();
  expect(screen.text).not.toContain('is ready');
  screen = await start();
  await screen.pass(60_000);
  expect(screen.text).not.toContain('is ready');
  await call('Your match is ready');
  await screen.pass(60_000);
  await screen.see('Your match is ready');
});
