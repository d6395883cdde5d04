import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { budi, TestDevice } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { readInAppLink } from '../../core/platform/in-app-link';
import { readNotificationsPage } from './data/inbox-notification';
import { notificationsControllerProvider as inbox } from './notifications-controller';
import { pendingDeletes } from './pending-deletes';
import { relativeTimeLabel } from './relative-time';
import { unreadProvider } from './unread';

beforeEach(() => {
  const document = Object.assign(new EventTarget(), { visibilityState: 'visible' });
  vi.stubGlobal('document', document);
  vi.stubGlobal('addEventListener', () => {});
  vi.stubGlobal('removeEventListener', () => {});
});
afterEach(() => void vi.unstubAllGlobals());

test.each([
  ['/friends', '/friends'],
  [' /learn/lesson/a?step=2#end ', '/learn/lesson/a?step=2#end'],
  ['friends', null],
  ['', null],
  [5, null],
  ['//evil.test', null],
  ['/\\evil.test', null],
  ['/\t/evil.test', null],
  ['/.//evil.test', null],
  ['//', null],
  ['https://evil.test/', null],
  ['javascript:alert(1)', null],
])('the link %j leads to %j', (link, expected) => {
  expect(readInAppLink(link)).toBe(expected);
});

test('a page keeps what reads, and knows how much the server sent', () => {
  const whole = { id: 'a', title: 'Hai', createdAt: '2026-01-01T00:00:00Z', kind: 'Social' };
  const data = [whole, { ...whole, id: '' }, { ...whole, createdAt: 'soon' }];
  const page = readNotificationsPage(data, { total: '57' });
  expect(page).toMatchObject({ sent: 3, total: 57 });
  expect(page.items).toMatchObject([
    { id: 'a', kind: 'unknown', title: { en: 'Hai', id: 'Hai' }, readAt: null },
  ]);
  expect(readNotificationsPage(data, {}).total).toBe(1);
});

test('the name of who wants something does not turn the rest of what is told', () => {
  const title = { en: '\u202eBudi wants to be your friend', id: '\u202eBudi ingin berteman' };
  const told = { id: 'a', title, body: '\u2067Budi: Hai', createdAt: '2026-01-01T00:00:00Z' };
  expect(readNotificationsPage([told], {}).items).toMatchObject([
    {
      title: { en: 'Budi wants to be your friend', id: 'Budi ingin berteman' },
      body: { en: 'Budi: Hai' },
    },
  ]);
});

test.each([
  [-5, 'Just now'],
  [59, 'Just now'],
  [5 * 60, '5m ago'],
  [61 * 60, '1h ago'],
  [29 * 86_400, '29d ago'],
  [45 * 86_400, '1mo ago'],
])('%i seconds ago reads as %s', (seconds, label) => {
  expect(relativeTimeLabel(0, seconds * 1000).en).toBe(label);
});

/** A learner with so many notifications who has opened the inbox on one more device. */
async function openInbox(device: TestDevice) {
  const learner = await TestLearner.begin(device);
  await learner.signIn();
  const { container, settle } = learner;
  const close = container.listen(inbox, () => {});
  container.listen(unreadProvider, () => {});
  await settle();
  const controller = container.control(inbox);
  const leaving = () => container.read(pendingDeletes);
  return {
    learner,
    controller,
    settle,
    close,
    get list() {
      return container.read(inbox);
    },
    get shown() {
      return container.read(inbox).items.filter(({ id }) => !leaving().has(id));
    },
    get unread() {
      return container.read(unreadProvider).count;
    },
  };
}

async function tell(device: TestDevice, count: number) {
  for (let number = 1; number <= count; number++) {
    const title = { en: `${number}`, id: `${number}` };
    await device.tellServer('notify', { email: budi, kind: 'social', title });
  }
}

const numbers = (from: number, to: number) =>
  Array.from({ length: from - to + 1 }, (_, index) => `${from - index}`);

test.each([false, true])(
  'nothing is left out when another device reads and deletes meanwhile (only unread: %s)',
  async (unreadOnly) => {
    const device = new TestDevice();
    await tell(device, 45);
    const one = await openInbox(device);
    const other = await openInbox(new TestDevice(device.server));
    one.controller.setUnreadOnly(unreadOnly);
    await one.settle();
    const [first, second, third] = other.list.items;
    if (!first || !second || !third) throw new Error('The inbox is empty.');
    await other.controller.markRead(first.id);
    other.controller.deleteWithUndo(second.id);
    other.controller.deleteWithUndo(third.id);
    await other.learner.device.clock.pass(5000);
    for (let page = 2; page <= 4; page++) await one.controller.loadMore();
    expect(one.list.items.map(({ title }) => title.en)).toEqual(numbers(45, 1));
    expect(one.list.hasMore).toBe(false);
    expect(other.unread).toBe(42);
  },
);

test('what comes while the inbox is open shows there by itself', async () => {
  const device = new TestDevice();
  await tell(device, 1);
  const one = await openInbox(device);
  await device.clock.pass(60_000);
  expect(one.shown).toHaveLength(1);
  await tell(device, 2);
  await device.clock.pass(60_000);
  expect([one.shown.length, one.unread]).toEqual([3, 3]);
});

test('what is thrown away comes back in time, or when the server does not let it go', async () => {
  const device = new TestDevice();
  await tell(device, 2);
  const one = await openInbox(device);
  const [{ id } = { id: '' }] = one.list.items;
  one.controller.deleteWithUndo(id);
  expect(one.shown).toHaveLength(1);
  await device.clock.pass(4000);
  one.controller.undoDelete(id);
  await device.clock.pass(5000);
  expect([one.shown.length, (await device.received(`/api/notifications/${id}`)).length]).toEqual([
    2, 0,
  ]);
  await device.refuseNext(`/api/notifications/${id}`);
  one.controller.deleteWithUndo(id);
  await device.clock.pass(5000);
  expect(one.shown).toHaveLength(2);
  expect(one.list.stale?.is).toBe('forbidden');
  one.controller.deleteWithUndo(id);
  one.close();
  await one.settle();
  expect(await device.received(`/api/notifications/${id}`)).toHaveLength(2);
});

test('what was read and thrown away in a tunnel stays so when the inbox is opened again', async () => {
  const device = new TestDevice();
  await tell(device, 4);
  const one = await openInbox(device);
  const [first, second] = one.list.items.map(({ id }) => id);
  one.learner.goTo('none');
  await one.controller.markRead(first ?? '');
  one.controller.deleteWithUndo(second ?? '');
  await device.clock.pass(5000);
  const left = [
    ['4', true],
    ['2', false],
    ['1', false],
  ];
  const shown = () => one.shown.map(({ title, readAt }) => [title.en, readAt !== null]);
  one.learner.container.invalidate(inbox);
  await one.settle();
  expect([shown(), one.unread]).toEqual([left, 2]);
  await tell(device, 1);
  expect(await one.controller.markAllRead()).toBe(null);
  expect(one.unread).toBe(0);
  one.learner.goTo('wifi');
  await one.settle();
  await one.controller.refresh();
  expect(shown()).toEqual([['1', true], ...left.map(([title]) => [title, true])]);
});

test('a mark that the server refuses is taken back, and a refresh under way does not undo one', async () => {
  const device = new TestDevice();
  await tell(device, 3);
  const one = await openInbox(device);
  const readOnes = () => one.list.items.map(({ readAt }) => readAt !== null);
  await device.refuseNext('/api/notifications/mark-all-read');
  expect(await one.controller.markAllRead()).toBe(null);
  expect(readOnes()).toEqual([false, false, false]);
  const answer = device.holdAnswers();
  const refreshed = one.controller.refresh();
  const [{ id } = { id: '' }] = one.list.items;
  const marked = one.controller.markRead(id);
  answer();
  await Promise.all([refreshed, marked]);
  expect(readOnes()).toEqual([true, false, false]);
  expect(await one.controller.markAllRead()).toBe(2);
  await one.settle();
  expect(one.unread).toBe(0);
});

test('without a connection the inbox shows what last loaded, as it was left', async () => {
  const device = new TestDevice();
  await tell(device, 3);
  const one = await openInbox(device);
  const [{ id } = { id: '' }] = one.list.items;
  await one.controller.markRead(id);
  one.learner.goTo('none');
  await one.controller.refresh();
  expect(one.list).toMatchObject({ stale: { is: 'network' }, failure: null, hasMore: false });
  expect(one.shown.map(({ title, readAt }) => [title.en, readAt !== null])).toEqual([
    ['3', true],
    ['2', false],
    ['1', false],
  ]);
  one.controller.setUnreadOnly(true); // never opened before
  await one.settle();
  expect(one.list).toMatchObject({ items: [], failure: { is: 'network' } });
  one.learner.goTo('wifi');
  await one.settle();
  expect(one.shown.map(({ title }) => title.en)).toEqual(['2', '1']);
});

type Inbox = Awaited<ReturnType<typeof openInbox>>;
const readFirst = ({ controller, list }: Inbox) => controller.markRead(list.items[0]?.id ?? '');
const readAll = ({ controller }: Inbox) => controller.markAllRead();

test.each([
  ['one', readFirst, 3, ['2', '1']],
  ['all', readAll, 3, []],
  ['all of several pages', readAll, 45, []],
])(
  'who has read %s sees none of it among the unread, also on a slow line',
  async (_, read, count, left) => {
    const device = new TestDevice();
    await tell(device, count);
    const one = await openInbox(device);
    const answer = device.holdAnswers();
    void read(one);
    one.controller.setUnreadOnly(true);
    answer();
    await one.settle();
    expect(one.shown.map(({ title }) => title.en)).toEqual(left);
  },
);

test('who has read several pages without a connection is told behind it that nothing is unread', async () => {
  const device = new TestDevice();
  await tell(device, 65);
  const one = await openInbox(device);
  one.learner.goTo('none');
  void readAll(one);
  one.controller.setUnreadOnly(true);
  await one.settle();
  one.learner.goTo('wifi');
  await one.settle();
  expect(one.list).toMatchObject({ items: [], hasMore: false, failure: null });
});
