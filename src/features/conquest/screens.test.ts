import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('a learner looks at the stations of a level, and departs from the one that is open', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/word-practice/conquest');
  await screen.press('Stations');
  await screen.press(/^神田, not yet reachable/);
  await screen.see('Clear a station next to this one to open it.');
  expect(screen.names('button')).toEqual(['Close']);
  await screen.press('Close');
  await screen.press('Depart');
  await screen.see(/東京 Tokyo .* 24 Words/);
  await screen.press('Depart');
  expect(screen.location).toBe('/word-practice?station=jy-01&level=N5');
});
