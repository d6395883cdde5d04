import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/** Where the words of a word-practice session come from. */
export const WordPracticeSource = enumeration('WordPracticeSource', [
  'level',
  'collection',
  'weak',
  'conquest',
]);
export type WordPracticeSource = OneOf<typeof WordPracticeSource>;

/** What a word-practice question asks for. */
export const WordPracticeMode = enumeration('WordPracticeMode', [
  'meaning',
  'word',
  'reading',
  'listening',
]);
export type WordPracticeMode = OneOf<typeof WordPracticeMode>;

/** Whether a source can start a session. */
export const SourceAvailability = enumeration('SourceAvailability', [
  'ready',
  'empty',
  'tooSmall',
  'locked',
]);
export type SourceAvailability = OneOf<typeof SourceAvailability>;

export const ConquestStationStatus = enumeration('ConquestStationStatus', [
  'locked',
  'available',
  'cleared',
  'closed',
]);
export type ConquestStationStatus = OneOf<typeof ConquestStationStatus>;

export const StationMark = enumeration('StationMark', ['shut', 'open', 'stamped', 'closed']);
export type StationMark = OneOf<typeof StationMark>;

export const ConquestPane = enumeration('ConquestPane', ['map', 'list']);
export type ConquestPane = OneOf<typeof ConquestPane>;

export const Compass = enumeration('Compass', ['n', 'ne', 'e', 'se', 's', 'sw', 'w', 'nw']);
export type Compass = OneOf<typeof Compass>;

/** One step on the map in that direction; y grows downwards. */
export const compassStep = {
  n: [0, -1],
  ne: [1, -1],
  e: [1, 0],
  se: [1, 1],
  s: [0, 1],
  sw: [-1, 1],
  w: [-1, 0],
  nw: [-1, -1],
} as const satisfies Record<Compass, readonly [x: number, y: number]>;
