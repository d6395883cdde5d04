import { expect, test } from 'vitest';

import { seed } from '../../server/shared/learners';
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

test('who signs in to save what they have typed is back at it', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/reading');
  await screen.press(/My friend Ken/);
  const text = screen.location;
  const field = 'Type the reading in romaji';
  await screen.fill(field, 'watashi wa');
  await screen.press(/^Sign in/);
  await screen.fill('Email', seed.email);
  await screen.fill('Password', seed.password);
  await screen.press('Sign in');
  expect(screen.location).toBe(text);
  expect(screen.value(field)).toBe('watashi wa');
});
