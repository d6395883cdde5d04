import { composeSoundMarks, foldJapaneseWidth } from '../../src/core/text/japanese-width';
import { asTyped, plainRomaji, romajiToKana } from '../../src/core/text/romaji';
import { romajiOf } from '../../src/core/text/romaji-of';

/** How a text sounds, in the one romaji for all: tōkyō, toukyou and とうきょう are the same, and shimbun is shinbun. */
export function inOneRomaji(text: string): string {
  const kana = romajiToKana(plainRomaji(foldJapaneseWidth(text)), { complete: true });
  return romajiOf(asTyped(composeSoundMarks(kana))).replaceAll("'", '');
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

/** How a letter is reached: laid on one of the other text, left out there, or added by it. */
const steps = [
  { down: 1, right: 1 },
  { down: 1, right: 0 },
  { down: 0, right: 1 },
] as const;
const laid = 0;

/**
 * A gap costs more than its letters, so that who types only the beginning is heard there. Words that are left
 * out are dearer than some that are too much.
 */
const gapCosts = { leftOut: 10, added: 4 };

/** Many type words together. That is no gap, least of all where the next word goes on at once. */
const joinCosts = { right: 1, wrong: 6 };

/** Lays one text on another so that the least is different. Null where the other lacks a letter. */
export function align(text: readonly string[], other: readonly string[]): (Aligned | null)[] {
  const { costOf, costAfter, joined } = costsOf(text, other);
  const aligned = text.map((): Aligned | null => null);
  let [row, column] = [text.length, other.length];
  const ends = steps.map((_, step) => costOf(step, row, column));
  let step = ends.indexOf(Math.min(...ends));
  while (row + column > 0) {
    if (costOf(step, row, column) === joined(step, row, column)) {
      row--;
      continue;
    }
    const before = steps.map((_, last) => costAfter(last, step, row, column));
    const { down, right } = steps[step] ?? steps[laid];
    row -= down;
    column -= right;
    if (step === laid) aligned[row] = { at: column, isSame: isSameSound(text[row], other[column]) };
    step = before.indexOf(Math.min(...before));
  }
  return aligned;
}

/** What it costs to have come to a letter of each text, by the last step. */
function costsOf(text: readonly string[], other: readonly string[]) {
  const columns = other.length + 1;
  const costs = steps.map(() => new Float64Array((text.length + 1) * columns).fill(Infinity));
  const costOf = (step: number, row: number, column: number) =>
    row < 0 || column < 0 ? Infinity : (costs[step]?.[row * columns + column] ?? Infinity);
  // A gap rather lies between two words than in one.
  const tear = (letters: readonly string[], at: number) =>
    (letters[at - 1] ?? ' ') !== ' ' && (letters[at] ?? ' ') !== ' ' ? 1 : 0;

  /** What it costs to come there by a step after another one, but for its own letters. */
  const costAfter = (last: number, step: number, row: number, column: number): number => {
    const { down, right } = steps[step] ?? steps[laid];
    const cost = costOf(last, row - down, column - right);
    if (step === laid || step === last) return cost;
    if (right > 0) return cost + gapCosts.added + tear(text, row);
    // Whoever stops early has left out nothing between two words.
    if (column === other.length) return cost;
    return cost + gapCosts.leftOut + tear(text, row - 1) + tear(other, column);
  };
  const own = [
    (row: number, column: number) => changeOf(text[row - 1], other[column - 1]),
    (row: number) => weightOf(text[row - 1]),
    (_: number, column: number) => weightOf(other[column - 1]),
  ];

  /** What it costs to go on as before over a blank that was not typed. */
  const joined = (step: number, row: number, column: number) => {
    if (text[row - 1] !== ' ') return Infinity;
    const goesOn = isSameSound(text[row], other[column]);
    return costOf(step, row - 1, column) + (goesOn ? joinCosts.right : joinCosts.wrong);
  };

  for (let row = 0; row <= text.length; row++) {
    for (let column = 0; column < columns; column++) {
      // Nothing is allocated here: a long text has a million of these.
      for (let step = 0; step < steps.length; step++) {
        let cost = row + column === 0 && step === laid ? 0 : Infinity;
        for (let last = 0; last < steps.length; last++) {
          cost = Math.min(cost, costAfter(last, step, row, column));
        }
        const table = costs[step];
        cost = Math.min(cost + (own[step]?.(row, column) ?? 0), joined(step, row, column));
        if (table) table[row * columns + column] = cost;
      }
    }
  }
  return { costOf, costAfter, joined };
}
