import type { GridPoint, StrokeData } from '../design/painters/glyph';
import { FormatError } from '../records/json/required';
import { jsonObjectOrNull } from '../records/json/values';
import { parseStrokePath } from './parse-stroke-path';

/** How one character is written. */
export interface CharacterStrokes extends StrokeData {
  readonly character: string;
}

/** Throws a `FormatError` that says what is wrong with the entry. */
export function parseStrokeData(character: string, entry: unknown): CharacterStrokes {
  const fail = (problem: string) => new FormatError(`Stroke data for ${character} ${problem}`);
  const json = jsonObjectOrNull(entry);
  if (!json) throw fail('is not an object.');
  const { strokes, medians } = json;
  if (!Array.isArray(strokes) || !Array.isArray(medians)) throw fail('has no strokes or medians.');
  if (strokes.length === 0) throw fail('has no strokes.');
  if (strokes.length !== medians.length) {
    const counts = `${strokes.length} outlines and ${medians.length} medians`;
    throw fail(`has ${counts}. The matcher indexes one by the other.`);
  }
  return {
    character,
    outlines: strokes.map((path) => parseStrokePath(String(path))),
    medians: medians.map((median) => parseMedian(character, median)),
  };
}

function parseMedian(character: string, median: unknown): readonly GridPoint[] {
  if (!Array.isArray(median) || median.length < 2) {
    throw new FormatError(
      `A median of ${character} has fewer than two points, so it carries no direction to grade against.`,
    );
  }
  return median.map((point: unknown) => {
    const [x, y] = Array.isArray(point) ? (point as readonly unknown[]) : [];
    if (typeof x === 'number' && typeof y === 'number') return [x, y];
    throw new FormatError(`A median point of ${character} is not a pair.`);
  });
}
