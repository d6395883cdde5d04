/*
 * Holds stationRequestOf to links that name a station and a level in capitals; others give null.
 */
import { expect, test } from 'vitest';

import { stationRequestOf } from './station-request';

test.each([
  ['station=s1&level=N4', { station: 's1', level: 'n4' }],
  ['station=s1&level=N9', null],
  ['station=s1&level=n4', null],
  ['level=N4', null],
])('"%s" opens %j', (query, expected) => {
  expect(stationRequestOf(new URLSearchParams(query))).toEqual(expected);
});
