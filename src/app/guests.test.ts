import { expect, test } from 'vitest';

import { dewi } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { openScreen } from './open-screen';

test.each([
  '/discovery',
  '/flashcard',
  '/kana',
  '/practice',
  '/quiz',
  '/reading',
  '/translate',
  '/translate/nice-to-meet-you',
  '/u/dewi',
  '/word-practice',
])('%s leads guests to their account, and learners past that', async (place) => {
  let screen = await openScreen(await TestLearner.signedIn(dewi), place);
  expect(screen.text).not.toContain('Sign in');
  screen = await openScreen(await TestLearner.begin(), place);
  await screen.press(/^Sign in( to save)?$/);
  expect(screen.location).toMatch(/^\/auth\/login/);
});
