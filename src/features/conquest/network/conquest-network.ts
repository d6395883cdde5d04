import type { Compass } from './compass';
import type { LandmarkArt, RailLine, StationArt } from './network-spec';

/** A place on the map, in its pixels at scale 1. */
export interface MapPoint {
  readonly x: number;
  readonly y: number;
}

/** The side of a grid cell on the map. */
export const cellSize = 26;

export interface ConquestLine {
  readonly code: string;
  readonly rail: RailLine;
  readonly playable: boolean;
  readonly closed: boolean;
  /** Its stations and its corners. */
  readonly points: readonly MapPoint[];
  readonly stationIds: readonly string[];
  /** How far along the line each station lies, from 0 to 1. */
  readonly fractions: readonly number[];
}

export interface ConquestStation {
  readonly id: string;
  readonly position: MapPoint;
  readonly art: StationArt;
  /** Where its name finds room. */
  readonly labelSide: Compass;
  readonly lineCodes: readonly string[];
  readonly interchange: boolean;
  readonly onPlayableLine: boolean;
}

export interface MapBounds {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/** What the map draws. It never changes, and there is one of each network. */
export interface ConquestNetwork {
  readonly title: string;
  readonly lines: readonly ConquestLine[];
  readonly stations: ReadonlyMap<string, ConquestStation>;
  readonly landmarks: readonly LandmarkArt[];
  readonly transfers: readonly (readonly [string, string])[];
  readonly bounds: MapBounds;
}
