/*
 * Describes how far a learner has come and reads it from the server's answer. The readers are
 * lenient: a field that is missing or odd gets a default, so one bad value does not cost the whole
 * overview. Each road then passes through `openReachableStations`, and whoever uses the overview
 * sees stations that are already opened. The provider at the end ties the reader to its path.
 */
import { provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { JlptLevel, parseJlptLevel } from '../../../core/models/jlpt-level';
import { enumeration } from '../../../core/records/enumeration';
import {
  ifPresent,
  lenientReader,
  listOf,
  or,
  readJsonListOf,
} from '../../../core/records/json/readers';
import {
  dateOrNull,
  intOrZero,
  isTrue,
  mapOrEmpty,
  readOptionalDouble,
  stringOrNull,
  textOrNull,
} from '../../../core/records/json/values';
import {
  flag,
  int,
  list,
  optional,
  real,
  text,
  time,
  type OneOf,
} from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { openReachableStations } from './reachable-stations';

/**
 * `closed` counts as passed when neighbours are opened, but not as cleared when progress is
 * counted. `available` may come from the server or be set here after reading.
 */
export const ConquestStationStatus = enumeration('ConquestStationStatus', [
  'locked',
  'available',
  'cleared',
  'closed',
]);
export type ConquestStationStatus = OneOf<typeof ConquestStationStatus>;

/** How far a learner has come on the network of one level. */
class ConquestMapEntry extends record('ConquestMapEntry', {
  level: JlptLevel,
  /** Empty where the server has no network for the level. */
  networkKey: text,
  totalWords: int,
  stationCount: int,
  clearedStations: int,
  totalStars: int,
  maxStars: int,
}) {}

/**
 * `stationId` is what joins this progress to the station of the same id in the drawn network.
 */
export class ConquestStationProgress extends record('ConquestStationProgress', {
  stationId: text,
  index: int,
  wordCount: int,
  stars: int,
  /** From 0 to 1. */
  bestAccuracy: real,
  clearCount: int,
  status: ConquestStationStatus,
}) {}

export class ConquestLineProgress extends record('ConquestLineProgress', {
  index: int,
  code: text,
  stationIds: list(text),
  clearedCount: int,
  complete: flag,
}) {}

/** The stations of one level, in the order in which they are ridden. */
export class ConquestRoad extends record('ConquestRoad', {
  network: ConquestMapEntry,
  stations: list(ConquestStationProgress),
  lines: list(ConquestLineProgress),
  nextStationId: optional(text),
}) {}

class ConquestReward extends record('ConquestReward', {
  rewardKey: text,
  xpAwarded: int,
  createdAt: optional(time),
}) {}

export class ConquestRewards extends record('ConquestRewards', {
  items: list(ConquestReward),
  totalXp: int,
}) {}

/**
 * Null means that the answer had no such part, an empty list that the part was there with nothing
 * in it.
 */
export class ConquestOverview extends record('ConquestOverview', {
  map: optional(list(ConquestMapEntry)),
  roads: optional(list(ConquestRoad)),
  rewards: optional(ConquestRewards),
}) {}

const orEmpty = or(textOrNull, '');

/**
 * Serves both the entries of the map and the `network` inside each road, so the two read a level
 * alike. A level that is not known counts as n5.
 */
const readMapEntry = lenientReader(ConquestMapEntry, {
  level: or(parseJlptLevel, 'n5'),
  networkKey: orEmpty,
  totalWords: intOrZero,
  stationCount: intOrZero,
  clearedStations: intOrZero,
  totalStars: intOrZero,
  maxStars: intOrZero,
});

/**
 * A status that is not known reads as locked, the one that lets nobody ride. It may still be
 * opened afterwards if a neighbour was passed. `nextStationId` stays null when there is none, and
 * the departure board relies on that.
 */
const readRoad = lenientReader(ConquestRoad, {
  network: readMapEntry,
  stations: listOf(
    lenientReader(ConquestStationProgress, {
      stationId: orEmpty,
      index: intOrZero,
      wordCount: intOrZero,
      stars: intOrZero,
      bestAccuracy: or(readOptionalDouble, 0),
      clearCount: intOrZero,
      status: or(ConquestStationStatus.fromWire, 'locked'),
    }),
  ),
  lines: listOf(
    lenientReader(ConquestLineProgress, {
      index: intOrZero,
      code: orEmpty,
      stationIds: listOf(orEmpty),
      clearedCount: intOrZero,
      complete: isTrue,
    }),
  ),
  nextStationId: stringOrNull,
});

/**
 * The total is taken as it was sent, not added up from the items.
 */
const readRewards = lenientReader(ConquestRewards, {
  items: listOf(
    lenientReader(ConquestReward, {
      rewardKey: orEmpty,
      xpAwarded: intOrZero,
      createdAt: dateOrNull,
    }),
  ),
  totalXp: intOrZero,
});

/**
 * The map's entries lie one level deeper, under its own `roads`, while the roads of the answer are
 * a plain list. A road has to be read first, because opening needs its network key and all its
 * statuses. On yamanote, `jy-01` cleared and `jy-02` locked come out as cleared and available.
 */
export const readConquestOverview = lenientReader(ConquestOverview, {
  map: ifPresent((value) => readJsonListOf(mapOrEmpty(value).roads, readMapEntry)),
  roads: ifPresent(listOf((value) => openReachableStations(readRoad(value)))),
  rewards: ifPresent(readRewards),
});

/** Never from memory: whoever comes back from a ride has just changed it. */
export const conquestOverview = provider(
  'conquestOverview',
  reading(() => ({ path: '/api/conquest/overview', read: readConquestOverview, isFresh: true })),
  { auto: true },
);
