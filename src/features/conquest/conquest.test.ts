/*
 * Checks the rules behind the conquest screen without drawing it: how an answer is read, which
 * stations open, where a learner begins, and how the map is placed and touched. Roads are made by
 * the real reader from plain objects, so locked stations next to passed ones are already open when
 * a test sees them. The networks are the app's own, and ids such as `jy-01` must exist in them.
 */
import { expect, test } from 'vitest';

import { readConquestOverview } from './data/conquest-overview';
import { defaultConquestLevel, roadForLevel, stationNeighbours } from './data/roads';
import { lineProgress, openingView, stationAt } from './map/map-view';
import { networkFor } from './network/network-cache';

const yamanote = networkFor('yamanote')!;
const tokyo = yamanote.stations.get('jy-01')!.position;

/**
 * Takes stations as id and status, and their order in the object is the order of the road. What is
 * left out here, such as word counts, falls to the defaults of the reader.
 */
const overviewWith = (stations: object, networkKey = 'yamanote') =>
  readConquestOverview({
    roads: [
      {
        network: { level: 'N5', networkKey },
        stations: Object.entries(stations).map(([stationId, status]) => ({ stationId, status })),
      },
    ],
  });
const roadWith = (...given: Parameters<typeof overviewWith>) =>
  roadForLevel(overviewWith(...given), 'n5')!;

// Each row has a name, a network key, two stations and the status expected of the second. In the
// first row `jy-30` opens because the ring closes at `jy-01`.
test.each([
  [
    'a cleared one, also round the ring',
    'yamanote',
    { 'jy-01': 'cleared', 'jy-30': 'locked' },
    'available',
  ],
  ['one with too few words', 'yamanote', { 'jy-01': 'closed', 'jy-02': 'locked' }, 'available'],
  ['one that is only open', 'yamanote', { 'jy-01': 'available', 'jy-02': 'locked' }, 'locked'],
  ['a cleared one of an unknown network', 'x', { 'jy-01': 'cleared', 'jy-02': 'locked' }, 'locked'],
  [
    'where its branch begins',
    'dedevoz',
    { 'nk-utsunomiya': 'cleared', 'os-otawara': 'locked' },
    'locked',
  ],
])('a station next to %s (%s)', (_, key, stations, status) => {
  expect(roadWith(stations, key).stations[1]?.status).toBe(status);
});

test('an answer without its parts, or with odd ones, still reads', () => {
  // A map without roads becomes an empty list, while parts that are not there at all stay null.
  expect(readConquestOverview({ map: {} })).toMatchObject({ map: [], roads: null, rewards: null });
  const [station] = roadWith({ a: 'flooded' }).stations;
  expect(station).toMatchObject({ status: 'locked', wordCount: 0, bestAccuracy: 0 });
});

// The numbers are the stations of a level and how many of them are cleared. With N5 at 3 of 3 and
// N4 at 2 of 3 it is n4. When all are finished the last level stays, and without any levels it is
// n5.
test.each([
  [[], 'n5'],
  [
    [
      ['N5', 3, 3],
      ['N4', 3, 2],
      ['N3', 3, 0],
    ],
    'n4',
  ],
  [
    [
      ['N5', 3, 3],
      ['N4', 3, 3],
    ],
    'n4',
  ],
] as const)('of the levels %j it begins with %s', (entries, expected) => {
  const roads = entries.map(([level, stationCount, clearedStations]) => ({
    level,
    stationCount,
    clearedStations,
  }));
  expect(defaultConquestLevel(readConquestOverview({ map: { roads } }))).toBe(expected);
});

test('a line is cleared up to its last station that is', () => {
  const progress = lineProgress(yamanote, roadWith({ 'jy-01': 'cleared', 'jy-07': 'cleared' }));
  // `jy-07` is the seventh stop, hence fraction 6. The stations between it and `jy-01` were never
  // cleared, and do not hold the line back.
  expect(progress.get('JY')).toBe(yamanote.lines[0]?.fractions[6]);
  // A closed station lets the learner pass but clears nothing of the line.
  expect(lineProgress(yamanote, roadWith({ 'jy-07': 'closed' })).get('JY')).toBe(0);
});

test('a finger means the nearest station within its reach, and never scenery', () => {
  const at = (x: number, y: number) => stationAt(yamanote, { x: tokyo.x + x, y: tokyo.y + y });
  // 22 to the side still means Tokyo, 22.5 means nothing, and 30 upwards is already within reach
  // of the next station.
  expect([at(22, 0), at(22.5, 0), at(0, -30)]).toEqual(['jy-01', null, 'jy-02']);
  const ginza = networkFor('ginza')!;
  expect(stationAt(ginza, ginza.stations.get('mc-shinjuku')!.position)).toBeNull();
});

test('on a wide screen the whole ring is seen, on a narrow one as much as can be around the next stop', () => {
  const { width, height, left, top } = yamanote.bounds;
  // The ring fits at full scale, so it is centred and the next stop has no say.
  expect(openingView(yamanote, { width: 400, height: 690 }, 'jy-20')).toEqual({
    scale: 1,
    offset: { x: (400 - width) / 2, y: (690 - height) / 2 },
  });
  const { offset, scale } = openingView(yamanote, { width: 320, height: 400 }, 'jy-01');
  // It lies on the right of the ring, so the screen is for what lies on its left.
  expect(offset.x + (tokyo.x - left) * scale).toBeCloseTo(256);
  expect(offset.y + (tokyo.y - top) * scale).toBeGreaterThan(0);
  expect(offset.y + (tokyo.y - top) * scale).toBeLessThan(400);
});

test('the ends of a road have one neighbour', () => {
  const road = roadWith({ 'jy-01': 'available', 'jy-02': 'locked' });
  // Neighbours follow the road, not the ring: this road has two stations, so nothing comes before
  // `jy-01`.
  const names = (id: string) =>
    stationNeighbours(yamanote, road, id).map((station) => station?.art.romaji);
  expect([names('jy-01'), names('jy-02')]).toEqual([
    [undefined, 'Kanda'],
    ['Tokyo', undefined],
  ]);
});
