/*
 * Pins five draws in the order in which MascotBreath and then MascotBlink take theirs; a draw
 * added in between would shift all that follow.
 */
import { expect, test } from 'vitest';

import { MascotRandom } from './chance';
import { mascotSeed } from './rig';

test('Karasu breathes, sways and blinks by the same numbers everywhere', () => {
  const chance = new MascotRandom(mascotSeed('karasu'));
  const [breath, sway] = [[3400, 400] as const, [5200, 700] as const].map(([centre, spread]) => {
    const period = chance.spread(centre, spread);
    return [period, chance.next() * period];
  });
  expect(breath?.map(Math.round)).toEqual([3557, 142]);
  expect(sway?.map(Math.round)).toEqual([5188, 1748]);
  expect(400 + 4200 * chance.next()).toBeCloseTo(4449.613, 2);
});
