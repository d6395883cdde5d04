import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { sessionProvider } from '../../core/account/session';
import { budi, dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

const path = '/api/user/onboarding';

test('who has just begun says what they want, and where to start', async () => {
  const learner = await TestLearner.signedIn();
  const screen = await openScreen(learner, '/', { asks: true });
  await screen.see('What brings you here?');
  expect(screen.names('progressbar')).toEqual(['Step 1 of 2']);
  expect(screen.names('button')).not.toContain('Back');
  expect(screen.find('button', 'Next').matches(':disabled')).toBe(true);
  await screen.press(/^Pass the JLPT/);
  await screen.press('Next');
  await screen.see('Where should we start?');
  expect(screen.names('progressbar')).toEqual(['Step 2 of 2']);
  await screen.press('Back');
  expect(screen.find('button', /^Pass the JLPT/).getAttribute('aria-pressed')).toBe('true');
  await screen.press('Next');
  await screen.press(/^N4/);
  await learner.device.tellServer('faults', {
    path,
    status: 409,
    body: { ok: false, error: 'NO' },
  });
  await screen.press('Start learning');
  await screen.see("That didn't go through, try again");
  await screen.press('Start learning');
  await screen.see('Welcome, Budi');
  expect((await learner.device.sent(path)).at(-1)).toMatchObject({ level: 'N4', goal: 'jlpt' });
});

test('the questions can be skipped, and are not asked of others', async () => {
  const learner = await TestLearner.signedIn();
  let screen = await openScreen(learner, '/', { asks: true });
  await screen.press('Skip');
  await screen.see('Welcome, Budi');
  expect(screen.names('button')).not.toContain('Skip');
  screen = await openScreen(await TestLearner.signedIn(dewi), '/', { asks: true });
  expect(screen.text).not.toContain('What brings you here?');
});

test('who reads already is taken at their word before the server has heard it, and until it knows better', async () => {
  const learner = await TestLearner.signedIn();
  const home = () => openScreen(learner, '/', { asks: true });
  const firstSteps = { reader: 'Read a text at your level', beginner: 'Start the first lesson' };
  let screen = await home();
  await screen.press(/^Learn casually/);
  await screen.press('Next');
  await screen.press(/^N3/);
  learner.goTo('none');
  await screen.press('Start learning');
  await screen.see(firstSteps.reader);
  await learner.open(); // the application, once more
  screen = await home();
  await screen.see(firstSteps.reader);

  learner.goTo('wifi');
  await expect.poll(() => learner.device.sent(path)).toMatchObject([{ level: 'N3' }]);
  await learner.container.control(sessionProvider).refreshAccount();
  await screen.see(firstSteps.reader);
  await learner.device.tellServer('learner', { email: budi, settings: { level: 'N5' } });
  await learner.container.control(sessionProvider).refreshAccount();
  await screen.see(firstSteps.beginner);
});
