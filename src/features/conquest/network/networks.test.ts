/*
 * Checks the networks as data and the geometry that draws them. Each spec is compiled to see that
 * its lines reach their stations and that no names collide; then broken copies of one network must
 * fail with a telling message. The rest pins down the helpers with small numbers: overlapping
 * boxes, the parser of landmark paths, and the cutting and rounding of lines.
 */
import { expect, test } from 'vitest';

import { compileNetwork } from './compile-network';
import { labelBox, overlaps } from './label-sides';
import { parseLandmarkPath } from './landmark-path';
import { conquestNetworkSpecs, networkKeyByLevel } from './networks';
import { polylinePrefix, roundedPolylinePath } from './polyline';
import { roadOf } from './station-graph';

const specs = [...conquestNetworkSpecs().values()];
const yamanote = conquestNetworkSpecs().get(networkKeyByLevel.n5)!;

test.each(specs.map((spec) => [spec.key, spec] as const))(
  'on %s every line reaches its stations and no name covers another',
  (_, spec) => {
    const { stations, lines } = compileNetwork(spec);
    // An id of a route that has no compiled station gives undefined here, and so fails as well.
    expect(roadOf(spec).every((id) => stations.get(id)?.onPlayableLine)).toBe(true);
    for (const { stationIds, fractions } of lines) {
      expect(fractions).toHaveLength(stationIds.length);
      // `toSorted` works on a copy, so this compares the fractions with themselves in ascending
      // order: stations may not run backwards along the line.
      expect(fractions.toSorted((a, b) => a - b)).toEqual(fractions);
    }
    // Stations found only on scenery are left out unless they are major, so the names of the
    // others there may collide.
    const named = [...stations.values()].filter(
      ({ art, onPlayableLine }) => onPlayableLine || art.major,
    );
    const boxes = named.map((station) => ({
      name: station.art.name,
      ...labelBox(station, station.labelSide),
    }));
    // Each box is compared only with those after it, so a pair is reported once. Collecting the
    // names makes a failure say which two collide.
    const covered = boxes.flatMap((one, index) =>
      boxes
        .slice(index + 1)
        .flatMap((other) => (overlaps(one, other) ? `${one.name} ${other.name}` : [])),
    );
    expect(covered).toEqual([]);
  },
);

// The first box spans 0 to 10 across and 0 to 4 down. The second case has no corner of either box
// inside the other, so testing corners alone would miss it; the fourth shares only an edge, which
// does not count.
test.each([
  ['crosses its corner', true, [8, 3, 10, 4]],
  ['crosses it from above to below', true, [4, -5, 2, 20]],
  ['lies within it', true, [4, 1, 2, 2]],
  ['begins where it ends', false, [10, 0, 10, 4]],
  ['stands below it', false, [0, 6, 10, 4]],
] as const)('a name that %s covers it: %s', (_, isCovered, [left, top, width, height]) => {
  const [name, other] = [
    { left: 0, top: 0, width: 10, height: 4 },
    { left, top, width, height },
  ];
  // Asked both ways round, since the answer may not depend on the order.
  expect([overlaps(name, other), overlaps(other, name)]).toEqual([isCovered, isCovered]);
});

test('the networks have all their stations', () => {
  // In the order of `conquestNetworkSpecs`. The 26 are 19 stations of the Ginza Line and 7 found
  // only on its scenery line; the two that both lines share count once.
  expect(specs.map((spec) => compileNetwork(spec).stations.size)).toEqual([30, 26, 39, 38, 70]);
});

test.each([
  [
    'a ring that ends elsewhere',
    { closeLeg: [{ direction: 'n', count: 3 }] },
    'ring does not close',
  ],
  ['a leg too few', { legs: [] }, '0 legs for 30 stations (expected 29)'],
] as const)('%s is named', (_, fault, message) => {
  // The fault replaces a field of the good line. Three cells north instead of two overshoot the
  // first station by one; and 30 stations need 29 legs, as the closing one is counted apart.
  const lines = yamanote.lines.map((line) => ({ ...line, ...fault }));
  expect(() => compileNetwork({ ...yamanote, lines })).toThrow(message);
});

// Offsets count from zero: in "M0 0 10 10" the third number begins at 5. "M10" lacks its y, which
// shows only at the end of the text, at 3.
test.each([
  ['M0 0 10 10', 'has a number where a command was expected, at offset 5'],
  ['M1 2,3', 'has a number where a command was expected, at offset 5'],
  ['M10', 'ran out of numbers at offset 3'],
  ['m0 0', 'uses "m", which is outside the authored subset M L H V Q T C Z.'],
])('the landmark "%s" %s', (path, problem) => {
  expect(() => parseLandmarkPath(path)).toThrow(`landmark path "${path}" ${problem}`);
});

// A minus sign begins a new number, so "12-2" is 12 and -2.
test('the numbers of a landmark may touch each other', () => {
  expect(parseLandmarkPath('M2 6Q12-2,22 .5z')).toEqual([
    { command: 'M', numbers: [2, 6] },
    { command: 'Q', numbers: [12, -2, 22, 0.5] },
    { command: 'z', numbers: [] },
  ]);
});

/**
 * 30 across and 10 down, 40 in all: a share of 0.875 is 35, which ends 5 below the corner.
 */
const corner = [
  { x: 0, y: 0 },
  { x: 30, y: 0 },
  { x: 30, y: 10 },
];
test.each([
  [0, []],
  [0.5, [corner[0], { x: 20, y: 0 }]],
  [0.75, [corner[0], corner[1]]],
  [0.875, [corner[0], corner[1], { x: 30, y: 5 }]],
  [1, corner],
])('%d of a line ends at its length', (share, points) => {
  expect(polylinePrefix(corner, share)).toEqual(points);
});

test('a corner is cut by half of its shorter side', () => {
  expect(roundedPolylinePath(corner)).toBe('M0 0L25 0Q30 0 30 5L30 10');
});
