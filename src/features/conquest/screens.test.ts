/*
 * Plays through the conquest screen as a learner sees it. The first test uses the server's
 * ordinary answer and goes on to the practice; the second plants an answer of its own, to cover
 * states and a missing map that the first does not meet.
 */
import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { networkKeyByLevel } from './network/networks';

test('a learner looks at the stations of a level, and departs from the one that is open', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/word-practice/conquest');
  await screen.press('Stations');
  await screen.press(/^神田, not yet reachable/);
  await screen.see('Clear a station next to this one to open it.');
  // A station that is not yet reachable offers no way to depart.
  expect(screen.names('button')).toEqual(['Close']);
  await screen.press('Close');
  await screen.press('Depart');
  await screen.see(/東京 Tokyo .* 24 Words/);
  // The first press opened the station, this one leaves for the practice.
  await screen.press('Depart');
  expect(screen.location).toBe('/word-practice?station=jy-01&level=N5');
});

test('a road tells what was cleared on it and what can be ridden, also without its map', async () => {
  const learner = await TestLearner.signedIn(dewi);
  // `more` is spread last, so that it can replace the count of 24 words.
  const station = (stationId: string, status: string, more = {}) => ({
    stationId,
    status,
    wordCount: 24,
    ...more,
  });
  const [n5, n4] = [{ level: 'N5' }, { level: 'N4', networkKey: networkKeyByLevel.n4 }];
  // 0.876 has to appear as 88%, rounded to whole percents.
  const past = { stars: 2, clearCount: 3, bestAccuracy: 0.876 };
  const roads = [
    {
      network: n5,
      nextStationId: 'C',
      stations: [
        station('A', 'cleared', past),
        station('B', 'closed'),
        station('C', 'available', { wordCount: 1 }),
      ],
    },
    { network: n4, stations: [station('D', 'cleared', past)] },
  ];
  const body = { ok: true, data: { map: { roads: [n5, n4] }, roads } };
  const path = '/api/conquest/overview';
  // Planted before the screen opens, since the first text expected already depends on it.
  await learner.device.tellServer('faults', { path, status: 200, times: 9, body });
  const screen = await openScreen(learner, '/word-practice/conquest');
  await screen.see('This version of the app has no map for this line.');
  await screen.press('Stations');
  await screen.see(/Next stop C 1 word A B under adjustment C 1 word/);
  // One station for each status: cleared can be ridden again, closed explains itself, available
  // departs.
  for (const [name, words] of [
    [/^A, stamped, 2 stars/, /^A 24 Words 88% Best 3 Times cleared Ride again/],
    [/^B, under adjustment/, /^B 24 Words 0 Stars This station doesn't have enough words/],
    ['Depart', /^C 1 \w+ 0 Stars Depart/],
  ] as const) {
    await screen.press(name);
    await screen.see(words);
    await screen.press('Close');
  }
  await screen.press('N4');
  await screen.see(/Departures 1 of 1 stations$/);
  await screen.press('Map');
  // The lookahead makes sure that the notice of the missing map is gone for N4, whose key is
  // known.
  await screen.see(/^Conquest Map Stations N5 N4 (?!This version)/);
  await screen.back();
  expect(screen.location).toBe('/word-practice');
});
