import type { SpokenWord } from '../../japanese/spoken-words';
import { align, inOneRomaji, lettersOf, type Aligned } from '../../practice/alignment';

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
  const heard = pieces.map((text) => ({ text, letters: lettersOf(inOneRomaji(text)) }));
  const expected = words.map(({ sound }) => lettersOf(inOneRomaji(sound)));
  const letters = withBlanks(heard.map((piece) => piece.letters));
  const aligned = align(withBlanks(expected), letters);
  const taken = new Set(aligned.map((one) => one?.at));
  let next = 0;
  return words.map(({ kana }, index) => {
    const end = next + (expected[index]?.length ?? 0);
    const places = aligned.slice(next, end);
    next = end + 1;
    const text = typedAt(places, letters, heard, taken);
    // Some type the particles は, へ and を as they are written.
    const isRight =
      isWhole(places, letters) || (text !== null && inOneRomaji(text) === inOneRomaji(kana));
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
  letters: readonly string[],
  pieces: readonly Piece[],
  taken: ReadonlySet<number | undefined>,
): string | null {
  const known = places.flatMap((one) => one?.at ?? []);
  let [first = -1, last = -1] = [known[0], known.at(-1)];
  if (first < 0) return null;
  const isFree = (at: number) => (letters[at] ?? ' ') !== ' ' && !taken.has(at);
  while (isFree(first - 1)) first--;
  while (isFree(last + 1)) last++;
  const before = letters.slice(0, first).filter((letter) => letter === ' ').length;
  const parts = letters
    .slice(first, last + 1)
    .join('')
    .split(' ');
  return parts
    .map((part, index) => {
      const piece = pieces[before + index];
      return part === piece?.letters.join('') ? piece.text : part.toLowerCase();
    })
    .join(' ');
}
