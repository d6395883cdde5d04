import { isNumber } from './counts';
import type { PlacedToken } from './placed-tokens';
import { isGrammar } from './token-words';
import type { Token } from './tokenizer';

/** One word for who looks it up, though the tokenizer may have cut it. */
export interface JoinedToken extends PlacedToken {
  /** Behind a number: 人 in 三百人. */
  readonly counter: Token | null;
}

interface Names {
  /** On our own lists. */
  readonly isOurs: (name: string) => boolean;
  /** Whether one reading stands over what lies before and behind a place. */
  readonly isWithin: (place: number) => boolean;
}

/** The longest that we have as a word goes first: 一人, 何でも, 昼ご飯. A number takes what it counts. */
export function joinedTokens(
  tokens: readonly PlacedToken[],
  { isOurs, isWithin }: Names,
): readonly JoinedToken[] {
  const words: JoinedToken[] = [];
  let at = 0;
  for (let first = tokens[at]; first; first = tokens[at]) {
    const next = tokens.slice(at, at + mostParts);
    const count = countLength(next);
    let length = count || ownLength(next, isOurs);
    while (isWithin(tokens[at + length]?.place ?? -1)) length++;
    const word = joined(first, tokens.slice(at, at + length), isOurs);
    words.push({ ...word, counter: next[count - 1] ?? null });
    at += length;
  }
  return words;
}

const mostParts = 12;

function countLength(tokens: readonly Token[]): number {
  const end = tokens.findIndex(
    ({ surface }, at) => !isNumber(surface) && !(at > 0 && /^[,，]$/.test(surface)),
  );
  const length = tokens[0]?.surface === '何' ? 1 : end < 0 ? tokens.length : end;
  const { surface = '', partOfSpeechSubcategory1: kind = '' } = tokens[length] ?? {};
  return length > 0 && (kind === '接尾' || surface === '月') ? length + 1 : 0;
}

function ownLength(tokens: readonly Token[], isOurs: Names['isOurs']): number {
  const [first] = tokens;
  if (!first || isGrammar(first)) return 1;
  for (let length = 6; length > 1; length--) {
    const parts = tokens.slice(0, length);
    if (isOurs(textOf(parts)) || isOurs(nameOf(parts))) return parts.length;
  }
  return first.partOfSpeech === '接頭詞' ? 1 + ownLength(tokens.slice(1), isOurs) : 1;
}

const textOf = (tokens: readonly Token[]) => tokens.map(({ surface }) => surface).join('');

/** As a dictionary lists it: only the last part is inflected. */
const nameOf = (tokens: readonly Token[]) =>
  textOf(tokens.slice(0, -1)) + (tokens.at(-1)?.baseForm ?? '');

function joined(
  first: PlacedToken,
  tokens: readonly PlacedToken[],
  isOurs: Names['isOurs'],
): PlacedToken {
  const surface = textOf(tokens);
  if (tokens.length === 1)
    return first.isNoun && isOurs(surface) ? { ...first, baseForm: surface } : first;
  const { partOfSpeech } = first.partOfSpeech === '接頭詞' ? (tokens[1] ?? first) : first;
  return {
    ...first,
    surface,
    baseForm: isOurs(surface) ? surface : nameOf(tokens),
    reading: tokens.map(({ reading }) => reading).join(''),
    partOfSpeech,
    partOfSpeechSubcategory1: '*',
  };
}
