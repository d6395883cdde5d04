import { hiraganaToKatakana } from '../../../src/core/text/kana';
import type { AnnotatedText } from '../../content/text-tables';
import { endingsOf, hardly, isNounLike, joints, type Joint } from './endings';
import type { SeenInSentences } from './seen-in-sentences';
import type { SoundedWord } from './sounded-words';

export interface Known {
  readonly words: ReadonlyMap<string, readonly SoundedWord[]>;
  readonly seen: SeenInSentences;
}

/** A word or an ending, behind those that the text begins with. */
export interface Step {
  readonly before: Step | null;
  readonly kana: string;
  /** With kanji, if it has any. */
  readonly written: AnnotatedText;
  readonly joint: Joint;
  /** The last kanji with their reading. */
  readonly pair: string;
  readonly cost: number;
}

/** Some kana in a sentence: what they stand behind, and whether another word follows. */
export interface Run {
  readonly kana: string;
  readonly behind: string;
  readonly start: Joint;
  readonly isFollowed: boolean;
}

/** Where two ways to read a text are as likely for long, the better one is still among so many. */
const mostWays = 6;

/** The likeliest words of a text without spaces. */
export function likeliestWords(run: Run, known: Known): readonly Step[] {
  const { kana, start, isFollowed } = run;
  const ways = Array.from({ length: kana.length + 1 }, () => new Map<string, Step>());
  ways[0]?.set('', { before: null, kana: '', written: '', joint: start, pair: '', cost: 0 });
  for (let at = 0; at < kana.length; at++) {
    const place = placeAt(run, at, known);
    const best = [...(ways[at]?.values() ?? [])].sort((a, b) => a.cost - b.cost);
    for (const next of best.slice(0, mostWays).flatMap((way) => stepsFrom(way, place, known))) {
      const there = ways[at + next.kana.length];
      const name = `${next.joint} ${next.pair}`;
      if (next.cost < (there?.get(name)?.cost ?? Infinity)) there?.set(name, next);
    }
  }
  const costAtEnd = ({ joint, cost }: Step) => cost + joints[joint][isFollowed ? 0 : 1];
  const ends = [...(ways[kana.length]?.values() ?? [])];
  const [end] = ends.sort((a, b) => costAtEnd(a) - costAtEnd(b));
  const steps: Step[] = [];
  for (let step = end; step?.before; step = step.before) steps.unshift(step);
  return steps;
}

/** All that may begin at a place, whatever stands before it. */
interface Place {
  readonly rest: string;
  /** With what each costs behind the letter before it. */
  readonly words: readonly (readonly [word: SoundedWord, cost: number])[];
}

function placeAt(run: Run, at: number, { words, seen }: Known): Place {
  const rest = run.kana.slice(at, at + longest);
  const behind = run.kana.charAt(at - 1) || run.behind;
  const found = Array.from(rest, (_, index) => words.get(rest.slice(0, index + 1)) ?? []).flat();
  const costOf = ({ cost, firstPair }: SoundedWord) =>
    firstPair ? cost - seen.attraction(behind, firstPair) : cost;
  return {
    rest,
    words: found.filter((word) => canEnd(word, rest)).map((word) => [word, costOf(word)]),
  };
}

const longest = 12;

/** No word begins with these. */
const leaning = /^([ゃゅょぁぃぅぇぉー]|ん(?!だ|で|じゃ))/;
const canEnd = ({ kana }: { readonly kana: string }, rest: string) =>
  !leaning.test(rest.slice(kana.length));

function stepsFrom(before: Step, place: Place, known: Known): readonly Step[] {
  const { rest } = place;
  const steps = endingsOf(before.joint, rest)
    .filter((ending) => canEnd(ending, rest))
    .map(({ kana, joint, cost }) => stepTo(before, kana, joint, cost));
  if (joints[before.joint][0] < hardly) {
    steps.push(...wordsFrom(before, place, known), ...namesFrom(before, rest));
  }
  return [...steps, strangerFrom(before, rest)];
}

const stepTo = (before: Step, kana: string, joint: Joint, cost: number): Step => ({
  before,
  kana,
  written: kana,
  joint,
  pair: before.pair,
  cost: before.cost + cost,
});

function wordsFrom(before: Step, { words }: Place, { seen }: Known): readonly Step[] {
  const steps: Step[] = [];
  for (const [word, cost] of words) {
    const more = costBetween(before.joint, word);
    if (more === null) continue;
    const { firstPair, lastPair, kana, written, joint } = word;
    const fit = firstPair && before.pair ? seen.attraction(before.pair, firstPair) : 0;
    const next = stepTo(before, kana, joint, cost + more - fit);
    steps.push({ ...next, written, pair: lastPair ?? '' });
  }
  return steps;
}

function costBetween(joint: Joint, word: SoundedWord): number | null {
  if (word.joint === 'suffix') return isNounLike(joint) ? 0 : null;
  if (joint === 'honour') return isNounLike(word.joint) ? 0 : null;
  // Who says たばこはすいません does not smoke.
  if (word.joint === 'said' && joint === 'topic') return null;
  if (joint === 'number') return word.joint === 'number' || word.joint === 'count' ? -4 : 6;
  return joints[joint][0];
}

/** Ways to read what no dictionary has cost more than any word. */
const [costOfName, costOfStranger, costOfRest] = [13, 13, 4];

/** お before a noun, and the names of people: the tokenizer leaves katakana together. */
function namesFrom(before: Step, rest: string): readonly Step[] {
  const [more] = joints[before.joint];
  const [, name] = /^((?:(?!さん).){2,4}?)(?=さん|くん|ちゃん|さま|せんせい)/.exec(rest) ?? [];
  return [
    ...(/^[おご]/.test(rest) ? [stepTo(before, rest.charAt(0), 'honour', 3 + more)] : []),
    ...(name
      ? [{ ...stepTo(before, name, 'noun', costOfName + more), written: hiraganaToKatakana(name) }]
      : []),
  ];
}

function strangerFrom(before: Step, rest: string): Step {
  const [kana = ''] = /^.[ゃゅょぁぃぅぇぉんー]*/.exec(rest) ?? [];
  const cost = before.joint === 'unknown' ? costOfRest : costOfStranger;
  return { ...stepTo(before, kana, 'unknown', cost), pair: '' };
}
