import { beforeEach, expect, test } from 'vitest';

import { budi, TestDevice, type TestWindow } from '../../core/account/test-device';
import { timeZoneSource } from '../../core/platform/time-zone';
import { override } from '../../core/state/provider';
import { onboardingControllerProvider } from './onboarding-controller';
import { onboardingPendingProvider } from './onboarding-pending';

const path = '/api/user/onboarding';

let device: TestDevice;
let app: TestWindow;
beforeEach(async () => {
  device = new TestDevice();
  app = await device.open([override(timeZoneSource, () => () => 'Asia/Jakarta')]);
});

const isPending = () => app.container.read(onboardingPendingProvider);
const sent = async () => (await device.received(path)).map(({ body }) => body);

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

test('without a connection the questions stay, with their answers', async () => {
  const questions = await askBudi();
  questions.setLearningGoal('casual');
  device.isOnline = false;
  await questions.completeOnboarding();
  expect(isPending()).toBe(true);
  expect(questions.state).toMatchObject({ goal: 'casual', submitting: false });
  device.isOnline = true;
  await questions.completeOnboarding();
  expect(isPending()).toBe(false);
});
