import './test-page/globals';
import './test-page/react';
import { onTestFinished } from 'vitest';

import type { TestLearner } from '../core/account/test-learner';
import type { Opened } from './test-page/application';
import { OpenScreen } from './test-page/screen';

/**
 * Opens a place of the application as it is for a learner, but for the menus around it:
 *
 *     const screen = await openScreen(learner, '/feedback');
 *     await screen.fill('Your message', 'Kana are fun.');
 *     await screen.press('Send');
 *     await screen.see('Thank you');
 *
 * Each step ends when nothing more happens by itself, and lets time pass where what it needs is not there
 * yet. A fault that the screen, React or the server tells of fails the test. The screen before it closes.
 */
export async function openScreen(
  learner: TestLearner,
  location: string,
  more: Omit<Opened, 'location'> = {},
): Promise<OpenScreen> {
  await shown?.close();
  const screen = new OpenScreen(learner, { location, ...more });
  shown = screen;
  onTestFinished(() => screen.close());
  await screen.pass();
  return screen;
}

let shown: OpenScreen | null = null;
