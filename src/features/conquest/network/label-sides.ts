import { compassStep, type Compass } from '../../../core/models/word-practice';
import type { ConquestLine, ConquestStation, MapPoint } from './conquest-network';

type Placed = Omit<ConquestStation, 'labelSide'>;

export interface Box {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

export const labelSize = ({ art }: Placed): number => (art.major ? 12 : 11);

export const stationRadius = ({ art, interchange }: Placed): number =>
  art.major || interchange ? 7 : 5;

/** Japanese characters are as wide as they are high. */
const widthOf = (station: Placed) => Array.from(station.art.name).length * labelSize(station);

/** Where the name stands when it lies on that side of its station. */
export function labelBox(station: Placed, side: Compass): Box {
  const { x, y } = station.position;
  const [width, height] = [widthOf(station), labelSize(station) * 1.1];
  const gap = stationRadius(station) + 7;
  const [dx, dy] = compassStep[side];
  const reach = dx !== 0 && dy !== 0 ? 0.7 * gap : gap;
  return {
    left: x + dx * reach - (width * (1 - dx)) / 2,
    top: y + dy * reach - (height * (1 - dy)) / 2,
    width,
    height,
  };
}

/** Beside the station is read most easily. */
const sides: readonly Compass[] = ['e', 'w', 'n', 's', 'ne', 'nw', 'se', 'sw'];

/**
 * Finds for each name the side on which it covers no line, no station and no other name. Where several
 * are free, it looks to the middle of the map.
 */
export function labelSides(
  stations: readonly Placed[],
  tracks: readonly Pick<ConquestLine, 'points'>[],
): ReadonlyMap<string, Compass> {
  const dots = tracks.flatMap(({ points }) => dotsAlong(points));
  const middle = middleOf(stations.map(({ position }) => position));
  const taken: Box[] = stations.map(dotOf);
  const found = new Map<string, Compass>();
  for (const station of stations) {
    const cost = (side: Compass) => {
      const box = labelBox(station, side);
      const covered = dots.filter((dot) => touches(box, dot, 4)).length;
      const hidden = taken.filter((other) => overlaps(box, other)).length;
      const [dx, dy] = compassStep[side];
      const inward = dx * Math.sign(middle.x - station.position.x) * (dy === 0 ? 4 : 1);
      return 10 * covered + 100 * hidden - inward + sides.indexOf(side) / 2;
    };
    const [side = 'e'] = sides.toSorted((a, b) => cost(a) - cost(b));
    found.set(station.id, side);
    taken.push(labelBox(station, side));
  }
  return found;
}

const dotOf = (station: Placed): Box => {
  const radius = stationRadius(station) + 2;
  const { x, y } = station.position;
  return { left: x - radius, top: y - radius, width: 2 * radius, height: 2 * radius };
};

/** A point every few pixels: enough to see what a name would cover. */
const dotsAlong = (points: readonly MapPoint[]): readonly MapPoint[] =>
  points.flatMap((end, index) => {
    const start = points[index - 1] ?? end;
    return Array.from({ length: 12 }, (_, step) => ({
      x: start.x + ((end.x - start.x) * step) / 12,
      y: start.y + ((end.y - start.y) * step) / 12,
    }));
  });

const middleOf = (points: readonly MapPoint[]): MapPoint => ({
  x: points.reduce((sum, { x }) => sum + x, 0) / points.length,
  y: points.reduce((sum, { y }) => sum + y, 0) / points.length,
});

const touches = ({ left, top, width, height }: Box, { x, y }: MapPoint, room: number) =>
  x > left - room && x < left + width + room && y > top - room && y < top + height + room;

export const overlaps = (a: Box, b: Box): boolean =>
  a.left < b.left + b.width &&
  b.left < a.left + a.width &&
  a.top < b.top + b.height &&
  b.top < a.top + a.height;
