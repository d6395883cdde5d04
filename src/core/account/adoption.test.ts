/*
 * Checks what happens to a guest's lessons, tours and settings when somebody signs in on the
 * device, including when the connection or the store fails. Each test starts from a fresh device;
 * guest progress is written straight into its storage, and the sign-in then moves it into the
 * outbox or to the server. The last tests cover the adoption keys and the reading of stored
 * progress that is incomplete or damaged.
 */
import { beforeEach, expect, test } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { onLogRecord } from '../platform/log';
import { ownPrefs, Prefs } from '../platform/prefs';
import { preferences } from '../preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../preferences/preferences';
import { guestAdoptKey } from './adoption-plan';
import { GuestProgressStore } from './guest-progress';
import { sessionProvider } from './session';
import { budi, TestDevice, type TestWindow } from './test-device';
import { TestLearner } from './test-learner';

const at = Date.UTC(2026, 0, 15, 8);
const key = 'velunkora_guest_progress';

let device: TestDevice;
let app: TestWindow;
let prefs: Prefs;
let guest: GuestProgressStore;
beforeEach(async () => {
  device = new TestDevice();
  app = await device.open();
  // Built on the same storage as the opened window, so what the tests write here is what the
  // application finds at sign-in.
  prefs = new Prefs(device.storage);
  guest = new GuestProgressStore(prefs);
});

const step = (lesson: string, index: number) =>
  `guest.lesson.step /api/learn/lessons/${lesson}/steps/${index}/complete`;

test('the lessons of a guest go to whoever signs in next, each time', async () => {
  // Added out of order on purpose: lesson b/2 before a1, and step 10 before step 2. The queue must
  // still hold a1 first, with step 2 before 10, and the slash in the id must be encoded as %2F.
  guest.addGuestStep({ id: 'b/2', slug: 'b' }, 0, at);
  guest.addGuestStep({ id: 'a1', slug: 'a' }, 10, at + 2);
  guest.addGuestStep({ id: 'a1', slug: 'a' }, 2, at + 1);
  await app.signIn();
  const lessons = [
    'guest.lesson.start /api/learn/lessons/a1/start',
    'guest.lesson.step /api/learn/lessons/a1/steps/2/complete',
    'guest.lesson.step /api/learn/lessons/a1/steps/10/complete',
    'guest.lesson.start /api/learn/lessons/b%2F2/start',
    'guest.lesson.step /api/learn/lessons/b%2F2/steps/0/complete',
  ];
  expect([device.queue, guest.readGuestProgress().size]).toEqual([lessons, 0]);
  await app.session.signOut();
  device.queue = [];
  guest.addGuestStep({ id: 'c3', slug: 'c' }, 0, at);
  await app.signIn();
  const more = ['guest.lesson.start /api/learn/lessons/c3/start', step('c3', 0)];
  expect([device.queue, guest.readGuestProgress().size]).toEqual([more, 0]);
  await app.session.signOut();
  guest.addGuestStep({ id: 'd4', slug: 'd' }, 0, at);
  await app.signIn(budi);
  expect(device.queue).toContain(step('d4', 0));
  // The queue was not emptied since c3 went into it, so its absence shows that a sign-in with
  // another account drops what the previous one had left there.
  expect(device.queue).not.toContain(step('c3', 0));
});

test('the first sign-in on a device does not wait for its store', async () => {
  const learner = await TestLearner.begin(device);
  // A promise that never settles: if the sign-in waited for this reading, the session would not
  // become active.
  learner.broken.readWaitingChoice = () => new Promise(() => {}); // it is still on its way
  // Not awaited, as later steps may hang on the blocked store; the session is polled instead.
  void learner.signIn(budi);
  await expect.poll(() => learner.container.read(sessionProvider).is).toBe('active');
});

test('tours that the account does not know of are told to it', async () => {
  const learner = await TestLearner.begin(device);
  const completedTours = { home: '2026-01-01', empty: '' };
  await device.tellServer('learner', { email: budi, settings: { completedTours } });
  // 'a/b' is known just to the device, so it alone is sent. 'home' is on both sides and keeps the
  // account's date, although the device's is earlier. 'empty', which has no date, is missing from
  // the merged result.
  prefs.writeJson('velunkora_completed_tours', { 'a/b': '2026-01-02', home: '2025-01-01' });
  await learner.signIn(budi);
  const told = await device.received('/api/user/tours');
  expect(told).toMatchObject([{ path: '/api/user/tours/a%2Fb/complete' }]);
  expect(learner.container.read(ownPrefs).readJson('velunkora_completed_tours')).toEqual({
    'a/b': '2026-01-02',
    home: '2026-01-01',
  });
});

test('what the guest has chosen goes to the account, the rest comes from it', async () => {
  const learner = await TestLearner.begin(device);
  const settings = { theme: 'light', motionPreference: 'reduced' };
  await device.tellServer('learner', { email: budi, settings });
  const { container } = learner;
  // Chosen before the sign-in, so the theme counts as the guest's own choice. Motion was not
  // touched, which is why the account's 'reduced' holds.
  container.control(preferencesProvider).applySettingValue('dark', preferences.theme);
  await learner.signIn(budi);
  const state = container.read(preferencesProvider);
  expect(preferenceValueOf(state, preferences.theme)).toBe('dark');
  expect(preferenceValueOf(state, preferences.motion)).toBe('reduced');
  expect(await device.received('/api/user/settings')).toMatchObject([{ body: { theme: 'dark' } }]);
});

test('what the guest has chosen reaches the account, also when its learner was gone before', async () => {
  const learner = await TestLearner.begin(device);
  const { container } = learner;
  container.control(preferencesProvider).applySettingValue('dark', preferences.theme);
  // The connection is lost as soon as it is known who they are.
  const stop = container.listen(
    sessionProvider,
    ({ is }) => is === 'active' && learner.goTo('none'),
  );
  await learner.signIn(budi);
  // The second sign-in makes the session active again, and a listener still in place would cut the
  // connection once more.
  stop();
  await container.control(sessionProvider).signOut();
  learner.goTo('wifi');
  await learner.signIn(budi);
  const chosen = preferenceValueOf(container.read(preferencesProvider), preferences.theme);
  // One request in total: the choice waited on the device through the sign-out and was neither
  // lost nor sent twice.
  expect([chosen, await device.sent('/api/user/settings')]).toMatchObject([
    'dark',
    [{ theme: 'dark' }],
  ]);
});

test('a full or broken store keeps nobody from signing in, and nothing from who has signed in', async () => {
  guest.addGuestStep({ id: 'a1', slug: 'a' }, 0, at);
  // Shadows push on this one array, so adding to the outbox throws. Assigning a new array below
  // makes the queue work again.
  Object.defineProperty(device.queue, 'push', {
    value: () => {
      throw new Error('The disk is full');
    },
  });
  await app.signIn();
  expect(app.who).toBe(seed.email);
  device.queue = [];
  await app.signIn(budi);
  // The failed lesson already belongs to the first learner, so nothing of it may reach budi's
  // account.
  expect(device.queue).toEqual([]);
  await app.signIn();
  // Lessons are removed from the guest's progress after their requests are queued. The failure
  // came before that, so a1 is still there for the next attempt.
  expect(device.queue).toContain(step('a1', 0));
});

test('a repeated adoption has the same keys', () => {
  const again = guestAdoptKey('u1', 'a1', 2);
  expect(guestAdoptKey('u1', 'a1', 2)).toBe(again);
  expect(guestAdoptKey('u1', 'a1', null)).not.toBe(again);
  // The third group starts with the version, 5, and the fourth with 8, 9, a or b, the variant bits
  // of a standard UUID.
  expect(again).toMatch(/^[\da-f]{8}-[\da-f]{4}-5[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
});

/**
 * Step 1 is done at the time `at`, step 2 an hour later, at + 3_600_000.
 */
const steps = { 1: '2026-01-15T08:00:00Z', 2: '2026-01-15T09:00:00Z' };

// Each row gives the stored value and the expected slug, current step and last visit. In 'little
// more than the steps' all three fall back: the slug to the storage key, 2.5 to 0, and the visit
// to the latest step, at + 3_600_000. In 'everything' the stored visit wins, even though step 2 is
// later.
test.each([
  ['nothing', null, []],
  ['a list', '[]', []],
  ['steps that are none', { id: 'a', steps: { '-1': steps[1], x: steps[1], 3: 'soon' } }, []],
  ['no id', { steps }, []],
  ['little more than the steps', { id: 'a', steps, currentStep: 2.5 }, ['slug', 0, at + 3_600_000]],
  [
    'everything',
    { id: 'a', slug: 's', steps, currentStep: 2, lastVisitedAt: steps[1] },
    ['s', 2, at],
  ],
])('reads stored progress with %s', (_, stored, expected) => {
  // Objects are stored as the lesson under the key 'slug', texts go in as they are, and null
  // leaves the storage untouched.
  const text = typeof stored === 'object' && stored ? JSON.stringify({ slug: stored }) : stored;
  if (text !== null) prefs.write(key, text);
  const found = [...guest.readGuestProgress().values()].flatMap((lesson) => [
    lesson.slug,
    lesson.currentStep,
    lesson.lastVisitedAt,
  ]);
  expect(found).toEqual(expected);
});

test('damaged progress is left where it is, and logged', () => {
  const lines: string[] = [];
  const stop = onLogRecord(({ message }) => lines.push(message));
  prefs.write(key, '{');
  // Removing a lesson means writing the progress back, and that must not replace a text that could
  // not be read.
  guest.removeGuestLessons(['a']);
  // Stopped before progress is read again below, so the single line expected comes from the
  // removal.
  stop();
  expect([guest.readGuestProgress().size, prefs.read(key)]).toEqual([0, '{']);
  expect(lines).toEqual([expect.stringMatching(/^Guest progress was unreadable, ignoring it\. /)]);
});
