import { step } from './centre-line.ts';
import {
  at,
  gap,
  heading,
  meet,
  minus,
  plus,
  turn,
  unit,
  type Line,
  type Point,
} from './points.ts';

/** A tight one: the line turns by 50 to 160 degrees within some 100 units. */
interface Bend {
  readonly from: number;
  readonly to: number;
  readonly by: number;
}

export function bendsOf(line: Line): readonly Bend[] {
  const ways = line.slice(1).map((point, index) => heading(at(line, index), point));
  const isTight = ways.map((_, i) => Math.abs(turn(at(ways, i - 5), at(ways, i + 5))) > 38);
  const bends: Bend[] = [];
  for (let i = 0, from = 0; i < ways.length; from = ++i) {
    while (isTight[i + 1] && isTight[from]) i++;
    const by = Math.abs(turn(at(ways, from), at(ways, i)));
    if (isTight[from] && by > 50 && by < 160 && i - from < 28) bends.push({ from, to: i + 1, by });
  }
  return bends;
}

/** Shapes as in schoolbooks: dots without the flick to the next stroke, longer hooks, real corners. */
export function schoolbook(line: Line, isKana: boolean): Line {
  const flick = flickOf(line, isKana);
  if (flick !== null) return longer(line.slice(0, flick - 6), 24);
  const bends = bendsOf(line);
  const last = bends.at(-1);
  const cornered = bends.reduce((bent, bend) => withCorner(bent, line, bend), line);
  if (!last) return cornered;
  return longer(cornered, Math.min(40, 150 - (line.length - 1 - last.from) * step));
}

/** Where a dot leaves the paper towards the next stroke. */
function flickOf(line: Line, isKana: boolean): number | null {
  const half = line.length >> 1;
  const way = heading(at(line, half >> 1), at(line, half));
  const isShort = line.length * step < (isKana ? 300 : 190) && way > -80 && way < 10;
  const flick = line.findIndex(
    (point, i) => i > half && Math.abs(turn(way, heading(at(line, i - 1), point))) > 55,
  );
  return isShort && flick > 0 ? flick : null;
}

/** Draws a round bend three quarters of the way towards the corner that it stands for. */
function withCorner(bent: Line, line: Line, { from, to, by }: Bend): Line {
  const [start, end] = [at(line, from), at(line, to)];
  const into = unit(minus(start, at(line, from - 2)));
  const outOf = unit(minus(end, at(line, to + 2)));
  const arm = meet(start, into, end, outOf);
  const all = arm + gap(plus(start, into, arm), end);
  const isCorner = by <= 125 && from >= 3 && to <= line.length - 9 && arm > 0 && arm < 90;
  if (!isCorner) return bent;
  return bent.map((point, i): Point => {
    if (i < from || i > to) return point;
    const walked = ((i - from) / (to - from)) * all;
    const target = walked < arm ? plus(start, into, walked) : plus(end, outOf, all - walked);
    return plus(at(line, i), minus(target, at(line, i)), 0.75);
  });
}

function longer(line: Line, by: number): Line {
  const points = [...line];
  const way = unit(minus(at(line, line.length - 1), at(line, line.length - 4)));
  for (let more = by; more > 0; more -= step)
    points.push(plus(at(points, points.length - 1), way, step));
  return points;
}
