import { hiraganaToKatakana } from '../../src/core/text/kana';
import { endingsAfter, hardly, isNounLike, joints, type Joint } from './kana-endings';
import type { SoundedWord } from './kana-words';
import type { SeenWords } from './seen-words';
import type { AnnotatedText } from './text-tables';

export interface Known {
  readonly words: ReadonlyMap<string, readonly SoundedWord[]>;
  readonly seen: SeenWords;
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
const mostWays = 12;

/** The likeliest words of a text without spaces. */
export function likeliestWords(run: Run, known: Known): readonly Step[] {
  const { kana, start, isFollowed } = run;
  const ways = Array.from({ length: kana.length + 1 }, () => new Map<string, Step>());
  ways[0]?.set('', { before: null, kana: '', written: '', joint: start, pair: '', cost: 0 });
  for (let at = 0; at < kana.length; at++) {
    const best = [...(ways[at]?.values() ?? [])].sort((a, b) => a.cost - b.cost);
    for (const next of best.slice(0, mostWays).flatMap((way) => stepsFrom(way, run, at, known))) {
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

function stepsFrom(before: Step, run: Run, at: number, known: Known): readonly Step[] {
  const rest = run.kana.slice(at, at + 12);
  const behind = run.kana.charAt(at - 1) || run.behind;
  const steps = endingsAfter(before.joint)
    .filter(({ kana }) => rest.startsWith(kana))
    .map(({ kana, joint, cost }) => stepTo(before, kana, joint, cost));
  if (joints[before.joint][0] < hardly) {
    steps.push(...wordsFrom(before, rest, behind, known), ...namesFrom(before, rest));
  }
  return [...steps, strangerFrom(before, rest)].filter(
    ({ kana }) => !leaning.test(rest.slice(kana.length)),
  );
}

/** No word begins so. */
const leaning = /^[ゃゅょぁぃぅぇぉんー]/;

const stepTo = (before: Step, kana: string, joint: Joint, cost: number): Step => ({
  before,
  kana,
  written: kana,
  joint,
  pair: before.pair,
  cost: before.cost + cost,
});

function wordsFrom(
  before: Step,
  rest: string,
  behind: string,
  { words, seen }: Known,
): readonly Step[] {
  const steps: Step[] = [];
  for (let length = 1; length <= rest.length; length++) {
    for (const word of words.get(rest.slice(0, length)) ?? []) {
      const more = costBetween(before.joint, word);
      if (more === null) continue;
      const { firstPair: first, kana, written, joint, cost } = word;
      const fit = first ? seen.attraction(behind, first) + seen.attraction(before.pair, first) : 0;
      const next = stepTo(before, kana, joint, cost + more - fit);
      steps.push({ ...next, written, pair: word.lastPair ?? '' });
    }
  }
  return steps;
}

function costBetween(joint: Joint, word: SoundedWord): number | null {
  if (word.joint === 'suffix') return isNounLike(joint) ? 0 : null;
  if (joint === 'honour') return isNounLike(word.joint) ? 0 : null;
  if (joint === 'number') return word.joint === 'number' || word.joint === 'count' ? -4 : 6;
  return joints[joint][0];
}

/** Ways to read what no dictionary has cost more than any word. */
const [costOfName, costOfStranger, costOfRest] = [12, 13, 3];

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
