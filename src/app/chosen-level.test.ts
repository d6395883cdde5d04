import { expect, test } from 'vitest';

import { budi } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { openScreen } from './open-screen';

const pages = [
  '/draw',
  '/learn/grammar/browse',
  '/play/versus',
  '/practice',
  '/quiz',
  '/reading',
  '/translate',
  '/word-practice',
  '/word-practice/conquest',
];

/** With which level each page opens. */
async function levelsOf(learner: TestLearner) {
  const levels: Record<string, readonly string[]> = {};
  for (const page of pages) {
    const screen = await openScreen(learner, page);
    await screen.see('N3');
    const role = screen.names('radio').includes('N3') ? 'radio' : 'button';
    const isChosen = (name: string) =>
      screen.find(role, name).matches('[aria-pressed=true], :checked');
    levels[page] = ['N5', 'N4', 'N3', 'N2', 'N1'].filter(isChosen);
  }
  return levels;
}

const all = (level: string) => Object.fromEntries(pages.map((page) => [page, [level]]));

test('every page opens with the level that was chosen last, at first that of the learner', async () => {
  const learner = await TestLearner.begin();
  await learner.device.tellServer('learner', { email: budi, settings: { level: 'N4' } });
  await learner.signIn(budi);
  expect(await levelsOf(learner)).toEqual(all('N4'));

  let screen = await openScreen(learner, '/quiz');
  await screen.press('N5');
  await learner.open(); // the application, once more
  expect(await levelsOf(learner)).toEqual(all('N5'));

  screen = await openScreen(learner, '/settings');
  await screen.press(/^Your level N4/);
  await screen.press(/^N3/);
  await screen.pass(5000);
  const taught = ['/learn/grammar/browse', '/practice', '/quiz', '/reading', '/translate'];
  const none = Object.fromEntries(taught.map((page) => [page, ['N4']]));
  expect(await levelsOf(learner)).toEqual({ ...all('N3'), ...none });
});

test('a level that is changed without a connection holds on other pages, one that is refused does not', async () => {
  const learner = await TestLearner.signedIn();
  const homeAfterChange = async () => {
    const settings = await openScreen(learner, '/settings');
    await settings.press(/^Your level/);
    await settings.press(/^N3/);
    await settings.pass(5000);
    return openScreen(learner, '/');
  };
  await openScreen(learner, '/'); // it is kept from then on
  await learner.device.refuseNext('/api/user/onboarding');
  await (await homeAfterChange()).see('Start the first lesson');
  learner.goTo('none');
  await (await homeAfterChange()).see('Read a text at your level');
});
