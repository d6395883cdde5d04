import type { MapPoint } from './conquest-network';
import { onMap } from './line-layout';
import type { LandmarkArt } from './network-spec';

/** A landmark that cannot be drawn as it is written. Its authors are told where. */
class LandmarkPathError extends Error {
  override readonly name = 'LandmarkPathError';
}

interface PathStep {
  readonly command: string;
  readonly numbers: readonly number[];
}

/** How many numbers each command takes. */
const lengths = new Map(Object.entries({ M: 2, L: 2, H: 1, V: 1, Q: 4, T: 2, C: 6, Z: 0, z: 0 }));

/** The steps of a path in the part of SVG's language that is used here. Throws a `LandmarkPathError`. */
export function parseLandmarkPath(text: string): readonly PathStep[] {
  const fail = (problem: string) => new LandmarkPathError(`landmark path "${text}" ${problem}`);
  const steps: PathStep[] = [];
  let offset = 0;
  const take = (pattern: RegExp): string | undefined => {
    const found = pattern.exec(text.slice(offset));
    offset += found?.[0].length ?? 0;
    return found?.[1];
  };
  for (take(separators); offset < text.length; take(separators)) {
    const command = take(/^([a-z])/i);
    if (!command) throw fail(`has a number where a command was expected, at offset ${offset}`);
    const length = lengths.get(command);
    if (length === undefined) {
      throw fail(
        `uses "${command}", which is outside the authored subset M L H V Q T C Z. A skipped command draws a shape that is subtly wrong and reports nothing.`,
      );
    }
    const numbers = Array.from({ length }, () => {
      const number = take(/^[ ,\n]*(-?\d*\.?\d+(?:[eE][-+]?\d+)?)/);
      if (number === undefined) throw fail(`ran out of numbers at offset ${offset}`);
      return Number(number);
    });
    steps.push({ command, numbers });
  }
  return steps;
}

const separators = /^[ ,\n]*/;

/** The corners of a landmark on the map, near enough to keep names away from it. */
export function landmarkOutline({ position, path }: LandmarkArt): readonly MapPoint[] {
  const corner = onMap(position);
  let [x, y] = [0, 0];
  return parseLandmarkPath(path ?? '').map(({ command, numbers }) => {
    if (command === 'H') [x = x] = numbers;
    else if (command === 'V') [y = y] = numbers;
    else [x = x, y = y] = numbers.slice(-2);
    return { x: corner.x + x, y: corner.y + y };
  });
}
