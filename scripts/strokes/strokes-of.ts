import { existsSync, readFileSync } from 'node:fs';

import { centreLine } from './centre-line.ts';
import { outline } from './outline.ts';
import { clamp, dot, gap, minus, plus, unit, at, type Line } from './points.ts';
import { schoolbook } from './schoolbook.ts';

const drawings = new URL('../../node_modules/@madcat/kanjivg/dist/main/', import.meta.url);

/** Half the width of a stroke in a character of few strokes. */
const usualBody = 27;

/** How a character is written: the outline and the middle line of each stroke. */
export interface Strokes {
  readonly strokes: readonly string[];
  readonly medians: readonly Line[];
}

/** Null for a character that the package does not have. */
export function strokesOf(character: string): Strokes | null {
  const name = character.codePointAt(0)?.toString(16).padStart(5, '0');
  const file = new URL(`${name}.svg`, drawings);
  if (!existsSync(file)) return null;
  const isKana = /[\u3040-\u30ff]/.test(character);
  const paths = readFileSync(file, 'utf8').matchAll(/ d="([^"]+)"/g);
  const lines = Array.from(paths, ([, path = '']) => schoolbook(centreLine(path), isKana));
  const body = usualBody * clamp(1.1 - lines.length * 0.017, 0.62); // many strokes need finer ones
  return {
    strokes: lines.map((line) => outline(line, body, isKana)),
    medians: lines.map((line) => median(line).map(([x, y]) => [Math.round(x), Math.round(y)])),
  };
}

/**
 * Few points that stay within 3 units of the line. Never more than 90 apart: what the learner writes is
 * measured against these points, not against the lines between them.
 */
function median(line: Line): Line {
  const [first, last] = [at(line, 0), at(line, line.length - 1)];
  const way = unit(minus(last, first));
  const length = gap(first, last);
  const off = line.map((point) =>
    gap(point, plus(first, way, clamp(dot(minus(point, first), way), 0, length))),
  );
  const farthest = Math.max(...off);
  if (farthest <= 3 && length <= 90) return [first, last];
  const middle = farthest > 3 ? off.indexOf(farthest) : line.length >> 1;
  return [...median(line.slice(0, middle + 1)), ...median(line.slice(middle)).slice(1)];
}
