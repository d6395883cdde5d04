import type { SpokenWord } from '../../content/spoken-words';
import { align, lettersOf, soundsOf, type Aligned } from '../../shared/alignment';

interface HeardWord {
  readonly isRight: boolean;
  /** What was typed in its place; null where nothing was. */
  readonly typed: string | null;
}

/** Longer than any passage; what follows is not read. */
const longest = 2000;

/**
 * Finds the words of a text in its typed reading. Blanks make no difference, and a word that is wrong or
 * left out costs only itself.
 */
export function hearWords(words: readonly SpokenWord[], typed: string): readonly HeardWord[] {
  const pieces = typed.slice(0, longest).split(blanks).filter(Boolean);
  const heard = pieces.map((text) => ({ text, letters: lettersOf(soundsOf(text)) }));
  const expected = words.map(({ sound }) => lettersOf(soundsOf(sound)));
  const letters = withBlanks(heard.map((piece) => piece.letters));
  const aligned = align(withBlanks(expected), letters);
  const taken = new Set(aligned.map((one) => one?.at));
  let next = 0;
  return words.map(({ kana }, index) => {
    const end = next + (expected[index]?.length ?? 0);
    const places = aligned.slice(next, end);
    next = end + 1;
    const text = typedAt(places, heard, taken);
    // Some type the particles は, へ and を as they are written.
    const isRight =
      isWhole(places, letters) || (text !== null && soundsOf(text) === soundsOf(kana));
    return { isRight, typed: text };
  });
}

const withBlanks = (words: readonly (readonly string[])[]): readonly string[] =>
  words.flatMap((letters, index) => (index === 0 ? letters : [' ', ...letters]));

const blanks = /[\s.,!?;:"()_/\\[\]{}~・、。「」『』…！？]+/;

/** A blank may stand in it: ken san and kensan are the same. */
function isWhole(places: readonly (Aligned | null)[], heard: readonly string[]): boolean {
  const first = places[0]?.at ?? 0;
  const last = places.at(-1)?.at ?? 0;
  const letters = heard.slice(first, last + 1).filter((letter) => letter !== ' ');
  return places.every((one) => one?.isSame) && letters.length === places.length;
}

interface Piece {
  readonly text: string;
  readonly letters: readonly string[];
}

/** With the letters around it that belong to no other word, as far as the typed word goes. */
function typedAt(
  places: readonly (Aligned | null)[],
  heard: readonly Piece[],
  taken: ReadonlySet<number | undefined>,
): string | null {
  const known = places.flatMap((one) => one?.at ?? []);
  const [first, last] = [known[0], known.at(-1)];
  if (first === undefined || last === undefined) return null;
  let from = 0;
  const texts = heard.map(({ text, letters }) => {
    const start = from;
    const end = start + letters.length;
    from = end + 1;
    if (first >= end || last < start) return '';
    let [left, right] = [Math.max(first, start), Math.min(last + 1, end)];
    while (left > start && !taken.has(left - 1)) left--;
    while (right < end && !taken.has(right)) right++;
    const isAll = left === start && right === end;
    return isAll
      ? text
      : letters
          .slice(left - start, right - start)
          .join('')
          .toLowerCase();
  });
  return texts.filter(Boolean).join(' ');
}
