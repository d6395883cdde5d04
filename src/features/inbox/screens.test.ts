import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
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
  await screen.see('No unread notifications');
});
