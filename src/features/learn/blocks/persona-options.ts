import { seededRandom } from '../../../core/design/painters/random';
import { shuffled } from '../../../core/practice/shuffled';

/** In the same order whenever the question is shown. */
export const personaOptions = (
  expected: string,
  distractors: readonly string[],
): readonly string[] =>
  shuffled([...new Set([expected, ...distractors])], seededRandom(hashOf(expected)));

const hashOf = (text: string): number =>
  Array.from(text).reduce((hash, char) => Math.imul(hash, 31) + (char.codePointAt(0) ?? 0), 0);
