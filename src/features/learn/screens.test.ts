import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { preferences } from '../../core/preferences/definitions';
import { preferencesProvider } from '../../core/preferences/preferences';
import { PathLearner } from './test-learner';

const next = '/learn/lesson/station-and-tree';
const notHere = 'This lesson is not on this device yet';

test.each([
  ['comes over mobile data', false, 'Station and tree'],
  ['does not come for who saves data, and says so', true, notHere],
])('in a tunnel the next lesson is there: it %s', async (_, savesData, shown) => {
  const learner = await PathLearner.begin();
  learner.container
    .control(preferencesProvider)
    .applySettingValue(savesData, preferences.dataSaver);
  learner.goTo('cellular');
  await learner.path();
  learner.goTo('none');
  const screen = await openScreen(learner, next);
  await screen.see(shown);
  expect(screen.text).not.toContain('not found');
});
