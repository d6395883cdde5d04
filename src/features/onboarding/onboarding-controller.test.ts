import { beforeEach, expect, test } from 'vitest';

import { budi, TestDevice, type TestWindow } from '../../core/account/test-device';
import type { Database } from '../../core/data/database/database';
import { memoryStore } from '../../core/data/database/memory-store';
import type { Store } from '../../core/data/database/operations';
import { appDatabaseProvider } from '../../core/data/database/provider';
import { outboxEntries } from '../../core/data/tables/schema';
import { timeZoneSource } from '../../core/platform/time-zone';
import { preferences } from '../../core/preferences/definitions';
import { preferencesProvider } from '../../core/preferences/preferences';
import { override } from '../../core/state/provider';
import { onboardingControllerProvider } from './onboarding-controller';
import { onboardingPendingProvider } from './onboarding-pending';

const path = '/api/user/onboarding';

let device: TestDevice;
let app: TestWindow;
let db: Database;
let store: Store;
beforeEach(async () => {
  device = new TestDevice();
  ({ db, store } = await memoryStore());
  app = await open();
});

const open = () =>
  device.open([
    override(timeZoneSource, () => () => 'Asia/Jakarta'),
    override(appDatabaseProvider, () => store),
  ]);

const isPending = () => app.container.read(onboardingPendingProvider);
const sent = async () =>
  (await device.received(path)).map(({ body }) => ({
    ...(body as object),
    clientMutationId: undefined,
    occurredAt: undefined,
  }));

async function askBudi() {
  await app.signIn(budi);
  app.container.subscribe(onboardingControllerProvider, () => {});
  return app.container.control(onboardingControllerProvider);
}

test('only a signed-in learner who was never asked is asked', async () => {
  expect(isPending()).toBe(false);
  await app.signIn();
  expect(isPending()).toBe(false);
  await app.session.signOut();
  await app.signIn(budi);
  expect(isPending()).toBe(true);
});

test('the answers are sent once, and end the questions right after the sign-in', async () => {
  const questions = await askBudi();
  questions.nextOnboardingStep();
  expect(questions.state.step).toBe(0);
  questions.setLearningGoal('jlpt');
  questions.nextOnboardingStep();
  questions.setOnboardingLevel('n4');
  questions.previousOnboardingStep();
  questions.nextOnboardingStep();
  await Promise.all([questions.completeOnboarding(), questions.completeOnboarding(true)]);
  expect(await sent()).toEqual([{ level: 'N4', goal: 'jlpt', timezone: 'Asia/Jakarta' }]);
  expect(isPending()).toBe(false);
});

test('skipping tells nothing, whatever was chosen', async () => {
  const questions = await askBudi();
  questions.setLearningGoal('casual');
  await questions.completeOnboarding(true);
  expect(await sent()).toEqual([{}]);
  expect(isPending()).toBe(false);
});

test('an answer that comes while settings are still on their way ends the questions', async () => {
  app.container.control(preferencesProvider).applySettingValue('dark', preferences.theme);
  await device.tellServer('faults', { path: '/api/user/settings', delay: 300 });
  void app.signIn(budi);
  await expect.poll(isPending).toBe(true);
  app.container.subscribe(onboardingControllerProvider, () => {});
  await app.container.control(onboardingControllerProvider).completeOnboarding(true);
  expect(isPending()).toBe(false);
});

test.each([
  ['no connection', () => (device.isOnline = false)],
  ['a broken server', () => device.tellServer('faults', { path, status: 500, times: 9 })],
])('with %s the learner goes on, and the server is told later', async (_, breakLine) => {
  const questions = await askBudi();
  questions.setLearningGoal('casual');
  await breakLine();
  await questions.completeOnboarding();
  expect([isPending(), outboxEntries.select(db)]).toMatchObject([false, [{ path }]]);
  app = await open();
  expect([app.who, isPending()]).toEqual([budi, false]);
});

test('what the server hears late, the account tells as soon as it knows', async () => {
  const questions = await askBudi();
  questions.setOnboardingLevel('n3');
  await device.tellServer('faults', { path, status: 500 });
  await questions.completeOnboarding();
  await device.clock.pass(60_000);
  const { session } = app;
  const level = () => session.state.is === 'active' && session.state.account.settings.get('level');
  await expect.poll(level).toBe('N3');
});

test('a learner who starts over is asked again, whatever waited before', async () => {
  const questions = await askBudi();
  device.isOnline = false;
  await questions.completeOnboarding(true);
  device.isOnline = true;
  for (const onboardedAt of ['2026-01-01T00:00:00Z', null]) {
    await device.tellServer('learner', { email: budi, settings: { onboardedAt } });
    await app.session.refreshSession(true);
    expect(isPending()).toBe(onboardedAt === null);
  }
});

test('refused answers stay, with the reason', async () => {
  const questions = await askBudi();
  questions.setLearningGoal('casual');
  await device.refuseNext(path);
  await questions.completeOnboarding();
  expect(isPending()).toBe(true);
  expect(questions.state).toMatchObject({ goal: 'casual', isSubmitting: false });
  expect(questions.state.failure?.is).toBe('forbidden');
  await questions.completeOnboarding();
  expect(isPending()).toBe(false);
});
