/*
 * Looks things up in an overview or a road: the level to begin with, the road of a level, a
 * station and its neighbours. Nothing here changes what it is given, and the lookups give null for
 * what is not found. Progress and the drawn network meet through the station id.
 */
import type { JlptLevel } from '../../../core/models/jlpt-level';
import type { ConquestNetwork, ConquestStation } from '../network/conquest-network';
import type {
  ConquestOverview,
  ConquestRoad,
  ConquestStationProgress,
  ConquestStationStatus,
} from './conquest-overview';

export type StationMark = 'shut' | 'open' | 'stamped' | 'closed';

/** How a station is drawn, on the map and on its sign. */
export const markOf: Readonly<Record<ConquestStationStatus, StationMark>> = {
  locked: 'shut',
  available: 'open',
  cleared: 'stamped',
  closed: 'closed',
};

/** The first level from the learner's on that is not conquered yet. */
export function defaultConquestLevel({ map }: ConquestOverview, from: JlptLevel = 'n5'): JlptLevel {
  // Zero stands in only for a missing map. A level that is not in the map gives -1, and then every
  // entry is looked at.
  const start = map?.findIndex(({ level }) => level === from) ?? 0;
  // A level without stations counts as unfinished, so it is not skipped.
  const unfinished = map?.find(
    ({ stationCount, clearedStations }, at) =>
      at >= start && (stationCount <= 0 || clearedStations < stationCount),
  );
  // With all of them finished it is the last level of the map, and with no entries the one asked
  // from.
  return (unfinished ?? map?.at(-1))?.level ?? from;
}

export const roadForLevel = ({ roads }: ConquestOverview, level: JlptLevel): ConquestRoad | null =>
  roads?.find(({ network }) => network.level === level) ?? null;

export const stationProgressIn = (
  { stations }: ConquestRoad,
  id: string | null,
): ConquestStationProgress | null => stations.find(({ stationId }) => stationId === id) ?? null;

type Neighbours = readonly [before: ConquestStation | null, after: ConquestStation | null];

/** The stations before and after it on the road. */
export function stationNeighbours(
  network: ConquestNetwork | null,
  { stations }: ConquestRoad,
  id: string,
): Neighbours {
  const place = stations.findIndex(({ stationId }) => stationId === id);
  const at = (index: number) => network?.stations.get(stations[index]?.stationId ?? '') ?? null;
  // The check is needed: for an unknown id, `place + 1` would be 0 and name the first station as
  // its neighbour.
  return place < 0 ? [null, null] : [at(place - 1), at(place + 1)];
}
