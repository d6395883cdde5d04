import { compassStep, type Compass } from './compass';
import type { ConquestLine, ConquestStation, MapPoint } from './conquest-network';
import { distance } from './polyline';

type Placed = Omit<ConquestStation, 'labelSide'>;

interface Box {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/** Scenery has names only where they help to find one's way. */
export const hasName = ({ onPlayableLine, art }: Placed): boolean => onPlayableLine || art.major;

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

/** Beside the station is read most easily, across a corner least. */
const sides: readonly Compass[] = ['e', 'w', 'n', 's', 'ne', 'nw', 'se', 'sw'];

/** First each name finds its own place, then it looks at those beside it. */
const rounds = 3;

/**
 * Finds for each name the side on which it covers no line, no landmark, no station and no other name.
 * Where several are free, it stands as those beside it do, and not beyond the outermost lines: there the
 * screen of a phone ends.
 */
export function labelSides(
  stations: readonly Placed[],
  lines: readonly Pick<ConquestLine, 'points' | 'stationIds'>[],
  obstacles: readonly (readonly MapPoint[])[],
): ReadonlyMap<string, Compass> {
  const dots = [...lines.map(({ points }) => points), ...obstacles].flatMap(dotsAlong);
  const xs = lines.flatMap(({ points }) => points.map(({ x }) => x));
  const [left, right] = [Math.min(...xs) - edge, Math.max(...xs) + edge];
  const neighbours = neighboursIn(lines);
  const found = new Map<string, Compass>();
  const places = stations.map((station) => {
    const isNear = (reach: number) => (point: MapPoint) =>
      distance(point, station.position) < reach;
    const others = stations.filter((one) => one !== station && isNear(2 * farthest)(one.position));
    return { station, others, near: dots.filter(isNear(farthest)) };
  });
  for (let round = 0; round < rounds; round++) {
    for (const { station, others, near } of places) {
      const names = others.flatMap((other) => {
        const side = found.get(other.id);
        return side ? labelBox(other, side) : [];
      });
      const taken = [...others.map(dotOf), ...names];
      const beside = round === 0 ? [] : (neighbours.get(station.id) ?? []);
      const costs = sides.map((side, order) => {
        const box = labelBox(station, side);
        const covered = near.filter((dot) => touches(box, dot, 7)).length;
        const hidden = taken.filter((other) => overlaps(grown(box, 3), other)).length;
        const isBeyond = box.left < left || box.left + box.width > right;
        const turned = beside.reduce(
          (sum, id) => sum + turnBetween(side, found.get(id) ?? side),
          0,
        );
        return 100 * hidden + 10 * covered + (isBeyond ? 9 : 0) + 2 * turned + order;
      });
      found.set(station.id, sides[costs.indexOf(Math.min(...costs))] ?? 'e');
    }
  }
  return found;
}

/** So much around the lines is enough for the outer stations. */
export const edge = 14;

/** No name reaches farther from its station. */
const farthest = 110;

function turnBetween(one: Compass, other: Compass): number {
  const [a, b] = [compassStep[one], compassStep[other]];
  return Math.abs(a[0] - b[0]) + Math.abs(a[1] - b[1]);
}

/** The stations before and after each one. */
function neighboursIn(lines: readonly Pick<ConquestLine, 'stationIds'>[]) {
  const neighbours = new Map<string, readonly string[]>();
  for (const { stationIds } of lines) {
    stationIds.forEach((id, index) => {
      const beside = [stationIds[index - 1], stationIds[index + 1]].flatMap((one) => one ?? []);
      neighbours.set(id, [...(neighbours.get(id) ?? []), ...beside]);
    });
  }
  return neighbours;
}

const grown = ({ left, top, width, height }: Box, by: number): Box => ({
  left: left - by,
  top: top - by,
  width: width + 2 * by,
  height: height + 2 * by,
});

const dotOf = (station: Placed): Box => {
  const radius = stationRadius(station) + 2;
  const { x, y } = station.position;
  return { left: x - radius, top: y - radius, width: 2 * radius, height: 2 * radius };
};

/** A point every few pixels: enough to see what a name would cover. */
const dotsAlong = (points: readonly MapPoint[]): readonly MapPoint[] =>
  points.flatMap((end, index) => {
    const start = points[index - 1] ?? end;
    const count = Math.ceil(distance(start, end) / 5);
    return Array.from({ length: count }, (_, step) => ({
      x: start.x + ((end.x - start.x) * step) / count,
      y: start.y + ((end.y - start.y) * step) / count,
    }));
  });

const touches = ({ left, top, width, height }: Box, { x, y }: MapPoint, room: number) =>
  x > left - room && x < left + width + room && y > top - room && y < top + height + room;

export const overlaps = (a: Box, b: Box): boolean =>
  a.left < b.left + b.width &&
  b.left < a.left + a.width &&
  a.top < b.top + b.height &&
  b.top < a.top + a.height;
