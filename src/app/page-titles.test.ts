import { expect, test } from 'vitest';

import { dewi } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { openScreen } from './open-screen';

test.each([
  ['/', 'Velunkora'],
  ['/about', 'About Velunkora'],
  ['/settings', 'Settings · Velunkora'],
  ['/dictionary/kanji/食', '食 · Velunkora'],
  ['/nowhere', 'Page Not Found · Velunkora'],
])('%s is called "%s" by the browser', async (path, title) => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), path);
  await screen.pass();
  expect(document.title).toBe(title);
});
