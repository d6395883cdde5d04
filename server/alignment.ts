import { composeSoundMarks, foldJapaneseWidth } from '../src/core/text/japanese-width';
import { romajiToKana } from '../src/core/text/romaji';
import { romajiOf } from './content/romaji';

/** How a text sounds, in the one romaji for all: tōkyō, toukyou and とうきょう are the same. */
export function soundsOf(text: string): string {
  const long = text
    .normalize('NFD')
    .replace(/([aiueo])[\u0302\u0304]/gi, '$1-')
    .normalize('NFC');
  return romajiOf(composeSoundMarks(romajiToKana(foldJapaneseWidth(long), { complete: true })));
}

/** The letters of sounds, to be compared by `isSameSound`. */
export const lettersOf = (sounds: string): readonly string[] =>
  Array.from(sounds.replace(/(?<=o)[ou]/g, 'O').replace(/(?<=e)[ei]/g, 'E'));

const lengthened: { readonly [letter: string]: string } = { O: 'ou', E: 'ei' };

/** oo sounds like ou, and ee like ei. What lengthens a vowel here may begin a word there. */
const isSameSound = (a = '', b = ''): boolean =>
  a === b || !!lengthened[a]?.includes(b) || !!lengthened[b]?.includes(a);

export interface Aligned {
  /** Its place in the other text. */
  readonly at: number;
  readonly isSame: boolean;
}

/** What it costs to leave out a letter. Blanks say where words may begin, but nobody has to type them. */
const weightOf = (letter: string | undefined): number => (letter === ' ' ? 1 : 4);

function changeOf(a: string | undefined, b: string | undefined): number {
  if (isSameSound(a, b)) return 0;
  return a === ' ' || b === ' ' ? Infinity : weightOf(a);
}

/** Lays one text on another so that the least is different. Null where the other lacks a letter. */
export function align(text: readonly string[], other: readonly string[]): (Aligned | null)[] {
  const columns = other.length + 1;
  const costs = new Float64Array((text.length + 1) * columns);
  const cost = (row: number, column: number) =>
    row < 0 || column < 0 ? Infinity : (costs[row * columns + column] ?? 0);
  const laid = (row: number, column: number) =>
    cost(row - 1, column - 1) + changeOf(text[row - 1], other[column - 1]);
  // What is missing or too much rather stands between two words than in one.
  const tear = (letters: readonly string[], at: number) =>
    (letters[at - 1] ?? ' ') !== ' ' && (letters[at] ?? ' ') !== ' ' ? 1 : 0;
  const leftOut = (row: number, column: number) =>
    cost(row - 1, column) + weightOf(text[row - 1]) + tear(other, column);
  const added = (row: number, column: number) =>
    cost(row, column - 1) + weightOf(other[column - 1]) + tear(text, row);
  for (let row = 0; row <= text.length; row++) {
    for (let column = row === 0 ? 1 : 0; column < columns; column++) {
      const least = Math.min(laid(row, column), leftOut(row, column), added(row, column));
      costs[row * columns + column] = least;
    }
  }

  const aligned = text.map((): Aligned | null => null);
  let [row, column] = [text.length, other.length];
  while (row > 0 && column > 0) {
    if (cost(row, column) === laid(row, column)) {
      aligned[--row] = { at: --column, isSame: isSameSound(text[row], other[column]) };
    } else if (cost(row, column) === leftOut(row, column)) row--;
    else column--;
  }
  return aligned;
}
