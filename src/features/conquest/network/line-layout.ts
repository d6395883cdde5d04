/*
 * Turns the legs of each line into cells, map points and the fraction of the way at which each
 * station lies. A Layout is shared by the lines of one network and remembers which cell each
 * station took. That memory lets a later line branch off or cross at a known station, and exposes
 * contradictions between lines. It also makes the order of layoutLine calls matter.
 */
import { realText } from '../../../core/records/kinds';
import { ConquestArtError } from './art-error';
import { compassStep } from './compass';
import { cellSize, type ConquestLine, type MapPoint } from './conquest-network';
import type { Cell, ConquestLineSpec, Leg } from './network-spec';
import { lengthOf } from './polyline';

export const onMap = ([x, y]: Cell): MapPoint => ({ x: x * cellSize, y: y * cellSize });

/** Walks the lines of one network over the grid, each from station to station. */
export class Layout {
  /** In the order in which they were reached. */
  readonly positions = new Map<string, Cell>();
  /**
   * The reverse of positions, from the text of a cell to its station. Text is the key because a
   * Map compares arrays by identity.
   */
  private readonly occupants = new Map<string, string>();

  constructor(private readonly key: string) {}

  layoutLine(line: ConquestLineSpec): ConquestLine {
    const { code, rail, playable, closed, route, legs, closeLeg, startAt } = line;
    this.check(line);
    const start = this.startOf(line);
    const cells: Cell[] = [start];
    // An anchored line has its first station at the very start, placed by startOf. With startAt
    // the line begins at another line's station, and its own first station comes after the first
    // leg.
    const lengths: number[] = startAt === null ? [0] : [];
    const coming = startAt === null ? route.slice(1) : route;
    legs.forEach((leg, index) => {
      cells.push(...walkLeg(cells.at(-1) ?? start, leg));
      // Measures from the start to this station, corners included. Cells [0, 0], [3, 0] and [3, 1]
      // with a station on each give 0, 78 and 104, so the fractions are 0, 0.75 and 1.
      lengths.push(lengthOf(cells.map(onMap)));
      this.placeStation(coming[index] ?? '', cells.at(-1) ?? start);
    });
    // The closing leg adds track but no station. It makes the whole longer, so the last station of
    // a ring lies before 1.
    if (closeLeg) {
      cells.push(...walkLeg(cells.at(-1) ?? start, closeLeg));
      const end = cells.at(-1) ?? start;
      if (!isSame(end, start)) {
        throw this.fault(line, `ring does not close (ends at ${text(end)}, anchor ${text(start)})`);
      }
    }
    const points = cells.map(onMap);
    const whole = lengthOf(points);
    // A line of one station has no length and would divide 0 by 0; the upper limit catches
    // rounding.
    const fractions = lengths.map((length) => (whole === 0 ? 0 : Math.min(length / whole, 1)));
    return { code, rail, playable, closed, points, stationIds: route, fractions };
  }

  private check(line: ConquestLineSpec): void {
    const { route, legs, closed, closeLeg, startAt } = line;
    // One leg leads to each station, except to the first of an anchored line. The pairing of legs
    // and stations by index relies on this count.
    const expected = startAt === null ? route.length - 1 : route.length;
    if (legs.length !== expected) {
      const counts = `${legs.length} legs for ${route.length} stations (expected ${expected})`;
      throw this.fault(line, counts);
    }
    if (closed && !closeLeg) throw this.fault(line, 'closed line needs closeLeg');
    if (closed && startAt !== null) throw this.fault(line, 'a ring cannot use startAt');
    if (route.length === 0) throw this.fault(line, 'empty route');
  }

  private startOf(line: ConquestLineSpec): Cell {
    const { anchor, startAt, route } = line;
    if (startAt !== null) {
      const parent = this.positions.get(startAt);
      if (parent) return parent;
      const advice = 'Order the lines so the dependency comes first.';
      throw this.fault(line, `startAt "${startAt}" is not drawn yet. ${advice}`);
    }
    if (!anchor) throw this.fault(line, 'needs anchor or startAt');
    this.placeStation(route[0] ?? '', anchor);
    return anchor;
  }

  /**
   * Keeps one cell for each station and one station for each cell. Lines may place the same
   * station again, provided they reach the same cell.
   */
  private placeStation(id: string, cell: Cell): void {
    const fail = (message: string) => new ConquestArtError(`conquest[${this.key}]: ${message}`);
    const known = this.positions.get(id);
    if (known && !isSame(known, cell)) {
      throw fail(`station "${id}" drawn at ${text(known)} and again at ${text(cell)}`);
    }
    const other = this.occupants.get(text(cell)) ?? id;
    if (other !== id) throw fail(`stations "${other}" and "${id}" collide on cell ${text(cell)}`);
    this.occupants.set(text(cell), id);
    this.positions.set(id, cell);
  }

  private fault({ code }: ConquestLineSpec, message: string): ConquestArtError {
    return new ConquestArtError(`conquest[${this.key}/${code}]: ${message}`);
  }
}

/** One cell for each step: the corners, and the end. */
function walkLeg(start: Cell, leg: Leg): readonly Cell[] {
  // Without steps no cell would be added, and the next station would land on the previous one.
  if (leg.length === 0) throw new ConquestArtError('conquest: a leg with no steps moves nowhere');
  let [x, y] = start;
  // Each step goes on from where the last one ended. From [2, 3], two steps se and three e give
  // [4, 5] and [7, 5]; cells passed on the way are not listed.
  return leg.map(({ direction, count }): Cell => {
    const [dx, dy] = compassStep[direction];
    [x, y] = [x + dx * count, y + dy * count];
    return [x, y];
  });
}

const isSame = (a: Cell, b: Cell) => a[0] === b[0] && a[1] === b[1];
const text = (cell: Cell) => cell.map(realText).join();
