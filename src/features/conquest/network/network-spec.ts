import type { JlptLevel } from '../../../core/models/jlpt-level';
import type { Compass } from './compass';

export type RailLine =
  | 'jy'
  | 'g'
  | 'm'
  | 'o'
  | 'jc'
  | 'jt'
  | 'ju'
  | 'mido'
  | 'nikko'
  | 'oshu'
  | 'skTokaido'
  | 'skSanyo'
  | 'skTohoku'
  | 'skKyushu'
  | 'skHokkaido';

/** A place on the grid on which networks are drawn; y grows downwards. */
export type Cell = readonly [x: number, y: number];

interface LegStep {
  readonly direction: Compass;
  /** In cells. */
  readonly count: number;
}
export type Leg = readonly LegStep[];

export interface ConquestLineSpec {
  readonly code: string;
  readonly rail: RailLine;
  readonly nameJa: string;
  readonly nameEn: string;
  /** Else it is scenery: nobody rides it. */
  readonly playable: boolean;
  /** Where its first station lies, unless it branches off at one of an earlier line. */
  readonly anchor: Cell | null;
  readonly startAt: string | null;
  readonly route: readonly string[];
  /** From each station to the next; a branch begins with the one from `startAt`. */
  readonly legs: readonly Leg[];
  /** A ring: from the last station back to the first. */
  readonly closed: boolean;
  readonly closeLeg: Leg | null;
}

/** What stands on the sign of a station. */
export interface StationArt {
  readonly name: string;
  readonly reading: string;
  readonly romaji: string;
  readonly number: string | null;
  readonly major: boolean;
}

export interface LandmarkArt {
  readonly id: string;
  readonly position: Cell;
  /** The path of an SVG, in pixels of the map from there. */
  readonly path: string | null;
}

/** How a network is described. `compileNetwork` makes of it what is drawn. */
export interface ConquestNetworkSpec {
  readonly key: string;
  readonly level: JlptLevel;
  readonly titleJa: string;
  readonly titleEn: string;
  readonly lines: readonly ConquestLineSpec[];
  readonly stations: ReadonlyMap<string, StationArt>;
  readonly landmarks: readonly LandmarkArt[];
  /** Stations of two lines with a way on foot between them. */
  readonly transfers: readonly (readonly [string, string])[];
}
