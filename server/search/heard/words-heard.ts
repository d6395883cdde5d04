import type { DictionaryWord } from '../../content/dictionary';
import { joints, type Joint } from '../../japanese/kana/endings';
import { textWords } from '../../japanese/text-words';
import { heardPieces, lastSoundOf, type HeardPiece } from './pieces';
import { hearingsOf } from './sounds';

/**
 * The words of a phrase that is typed as it was heard: choto mate kudasai. Empty where it sounds like no Japanese.
 * Behind them come others that sound alike, and those within set phrases.
 */
export async function wordsHeard(typed: string): Promise<readonly DictionaryWord[]> {
  const pieces = await likeliestPieces(spelt(typed));
  const { words } = await heardPieces();
  const read = (await textWords(pieces.map(({ kana }) => kana).join(''))).flatMap(
    ({ word }) => word ?? [],
  );
  const alike = pieces.map((piece) =>
    words
      .of(lastSoundOf(piece))
      .filter(({ kana, cost }) => piece.word && kana === piece.kana && cost < piece.cost + 2)
      .flatMap(({ word }) => word ?? []),
  );
  // Which of them is meant, the words beside it tell.
  const meant = pieces.flatMap(
    ({ word }, at) => alike[at]?.find((one) => read.includes(one)) ?? word ?? [],
  );
  return [...new Set([...meant, ...alike.flat(), ...read.filter(({ isOurs }) => isOurs)])];
}

/** Letters alone, and where there were blanks between them. */
interface Spelt {
  readonly text: string;
  readonly blanks: ReadonlySet<number>;
}

function spelt(typed: string): Spelt {
  const words = typed
    .normalize('NFD')
    .split(/\s+/)
    .map((word) => word.replace(/[^a-z]/g, ''));
  let end = 0;
  return {
    text: words.join(''),
    blanks: new Set([0, ...words.map(({ length }) => (end += length))]),
  };
}

/** A piece behind those that the text begins with. */
interface Step {
  readonly before: Step | null;
  readonly piece: HeardPiece;
  readonly cost: number;
}

const start: HeardPiece = { kana: '', sounds: [], joint: 'start', cost: 0, word: null };

/** No word is longer. */
const longest = 24;

async function likeliestPieces(typed: Spelt): Promise<readonly HeardPiece[]> {
  const { length } = typed.text;
  const ways = Array.from({ length: length + 1 }, () => new Map<Joint, Step>());
  ways[0]?.set('start', { before: null, piece: start, cost: 0 });
  const known = await heardPieces();
  for (const [at, here] of ways.entries()) {
    for (let end = at + 1; here.size > 0 && end <= Math.min(length, at + longest); end++) {
      if (isTorn(typed, end)) continue;
      const next = partOf(typed, at, end);
      for (const before of here.values())
        for (const step of stepsFrom(before, next, known)) keepBetter(ways[end], step);
    }
  }
  const costAtEnd = ({ piece, cost }: Step) => cost + joints[piece.joint][1];
  const [last] = [...(ways[length]?.values() ?? [])].sort((a, b) => costAtEnd(a) - costAtEnd(b));
  return last && costAtEnd(last) < mostForLetter * length ? piecesUpTo(last) : [];
}

/** What costs more is another language. */
const mostForLetter = 2.2;

function piecesUpTo(last: Step): readonly HeardPiece[] {
  const pieces: HeardPiece[] = [];
  for (let step = last; step.before; step = step.before) pieces.unshift(step.piece);
  return pieces;
}

function keepBetter(ways: Map<Joint, Step> | undefined, step: Step): void {
  const { joint } = step.piece;
  if (step.cost < (ways?.get(joint)?.cost ?? Infinity)) ways?.set(joint, step);
}

/** No kana is cut in two: des.ka, but not de.su. */
const isTorn = ({ text, blanks }: Spelt, at: number): boolean =>
  !blanks.has(at) && /[^aeioun][aeiouh]/.test(text.slice(at - 1, at + 1));

/** Some letters, with what all pieces cost there. */
interface Part {
  readonly sounds: readonly string[];
  readonly length: number;
  readonly blanksWithin: number;
  /** With blanks on both sides. */
  readonly isApart: boolean;
}

function partOf({ text, blanks }: Spelt, at: number, end: number): Part {
  const blanksWithin = [...blanks].filter((blank) => blank > at && blank < end).length;
  const isApart = blanks.has(at) && blanks.has(end) && blanksWithin === 0;
  return { sounds: hearingsOf(text.slice(at, end)), length: end - at, blanksWithin, isApart };
}

function stepsFrom(
  before: Step,
  part: Part,
  { words, behind }: Awaited<ReturnType<typeof heardPieces>>,
): readonly Step[] {
  const { joint } = before.piece;
  const sound = part.sounds.at(-1) ?? '';
  const stepTo = (piece: HeardPiece, more: number): Step => ({
    before,
    piece,
    cost: before.cost + piece.cost + more + part.blanksWithin + costOfChange(piece, part),
  });
  const [more] = joints[joint];
  return [
    ...behind(joint, sound).map((piece) => stepTo(piece, 0)),
    ...words.of(sound).map((piece) => stepTo(piece, more)),
    ...(part.isApart ? [stepTo(strangerIn(part), more)] : []),
  ];
}

/** A name, or what no dictionary has. */
const strangerIn = ({ sounds, length }: Part): HeardPiece => ({
  kana: '',
  sounds,
  joint: 'unknown',
  cost: 8 + 1.5 * length,
  word: null,
});

/** Learners hear less than there is, and rarely more. Words of one kana are found anywhere. */
function costOfChange({ sounds, kana, word }: HeardPiece, part: Part): number {
  const changes = sounds.findIndex((sound, at) => sound === part.sounds[at]);
  const isMore = (part.sounds[0]?.length ?? 0) > (sounds[0]?.length ?? 0);
  const isHidden = word && kana.length === 1 && !part.isApart;
  return changes * (1 + 4 / part.length) + (isMore ? 2 : 0) + (isHidden ? 4 : 0);
}
