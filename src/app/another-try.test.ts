import { expect, test } from 'vitest';

import { dewi } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { openScreen } from './open-screen';

test.each([
  '/',
  '/collection',
  '/daily-claim',
  '/feedback',
  '/friends',
  '/juku',
  '/learn',
  '/learn/grammar',
  '/learn/grammar/browse',
  '/notifications',
  '/play',
  '/play/calibration',
  '/play/leaderboard',
  '/play/tournament',
  '/practice',
  '/quiz',
  '/reading',
  '/settings',
  '/settings/privacy/blocked',
  '/translate',
  '/word-practice',
  '/word-practice/conquest',
])('%s that could not be loaded is there after another try', async (place) => {
  const learner = await TestLearner.signedIn(dewi);
  const { device } = learner;
  await device.tellServer('faults', { path: '/api', status: 500, times: 100 });
  const screen = await openScreen(learner, place);
  await screen.press('Try again');
  expect(screen.names('button')).toContain('Try again');
  await device.server.request('/test', { method: 'DELETE' });
  await screen.press('Try again');
  expect(screen.names('button')).not.toContain('Try again');
});
