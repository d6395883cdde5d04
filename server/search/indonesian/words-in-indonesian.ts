import type { DictionaryWord } from '../../content/dictionary';
import { inTurns } from '../../shared/lists-by-name';
import { indonesianMeanings, phraseNames, type Candidate, type Kin } from './meanings';
import {
  fillers,
  lastE,
  smallWords,
  spellingsOf,
  standardsFor,
  withoutSpaces,
  withoutVowels,
} from './spoken';
import { takenApart, type Parts } from './stems';

/** The words for what is typed as people speak, the likeliest first: gimana, pinjem, dicuciin, ga bisa. */
export async function wordsInIndonesian(typed: string): Promise<readonly DictionaryWord[]> {
  const words = typed
    .replace(/(\p{L}+)2/gu, '$1-$1')
    .split(/\s+/)
    .filter((word, at) => at === 0 || !fillers.has(word));
  const text = words.join(' ');
  const standards = standardsFor(text);
  if (standards.length > 0) {
    const each = await Promise.all(standards.map((one) => wordsNear(one, () => [])));
    return [...new Set(inTurns(each))];
  }
  return words.length === 1 ? wordsNear(text, standardsFor) : wordsInPhrase(words);
}

/** First what the phrase means as a whole, then its words in turn. */
async function wordsInPhrase(words: readonly string[]): Promise<readonly DictionaryWord[]> {
  const { exact, phrases, slipsTo } = await indonesianMeanings();
  const standard = words.map((word) => standardsFor(word)[0] ?? word);
  const phrase = standard.join(' ');
  const same = [...exact.of(withoutSpaces(phrase)), ...phraseNames(phrase).flatMap(phrases.of)];
  // selmat pagi, but tidak bisa is no slip of tidak biasa
  const isSlip = same.length === 0 && standard.some((word) => exact.of(word).length === 0);
  const whole = isSlip ? slipsTo(phrase).map(withoutSpaces).flatMap(exact.of) : same;
  const telling = words.filter((_, at) => !smallWords.has(standard[at] ?? ''));
  const each = await Promise.all(
    (telling.length > 0 ? telling : words.slice(-1)).map(wordsInIndonesian),
  );
  const nearest = whole.toSorted((a, b) => a.place - b.place).map(({ word }) => word);
  return [...new Set([...nearest, ...inTurns(each.map((one) => one.slice(0, 3)))])];
}

/** The words for a meaning and for what is made from the same stem, those made in the same way first. */
async function wordsNear(
  word: string,
  standardsOf: (stem: string) => readonly string[],
): Promise<readonly DictionaryWord[]> {
  const { exact, kin, hurried, slipsTo } = await indonesianMeanings();
  const nearest = new Map<DictionaryWord, number>();
  const offer = (words: readonly Candidate[], distance: number) => {
    for (const { word: one, place } of distance > farthest ? [] : words)
      nearest.set(one, Math.min(nearest.get(one) ?? Infinity, place + distance));
  };
  for (const typed of waysToRead(word)) {
    // kadang for kadang-kadang
    for (const same of [withoutSpaces(typed), typed + typed]) offer(exact.of(same), 0);
    // diluar, gabisa
    offer(exact.of(typed.replace(/^(?:di|ke|n?gg?ak?)(?=\w{3})/, '')), 1);
    for (const parts of takenApart(typed)) {
      const standards = standardsOf(parts.stem);
      for (const standard of standards) offer(exact.of(withoutSpaces(standard)), 1);
      for (const stem of standards.length > 0 ? standards : [parts.stem])
        for (const one of spellingsOf(stem).flatMap(kin.of))
          offer(one.words, distanceOf({ ...parts, stem }, one));
    }
  }
  if (/^\w[^aeiou]{2,}$/.test(word)) offer(hurried.of(withoutVowels(word)), 0);
  if (exact.of(word).length === 0)
    for (const text of slipsTo(word)) offer(exact.of(withoutSpaces(text)), 5);
  return [...nearest].toSorted(([, a], [, b]) => a - b).map(([one]) => one);
}

/** With and without what is whose, and what is said twice once: rumahnya, temen-temen, malu-maluin. */
function waysToRead(word: string): ReadonlySet<string> {
  const [, half = '', rest = ''] = /^(\w+)-\1(\w*)$/.exec(word) ?? [];
  const owned = word.replace(/(?<=\w{3})(?:nya|ku|mu|lah|kah)$/, '');
  return new Set([word, owned, ...(half ? [half, half + rest] : [])]);
}

/** What is less alike is another word. */
const farthest = 5;

function distanceOf(typed: Parts, { stem, begin, end }: Kin): number {
  const spelling = typed.stem.replace(lastE, 'a') === stem ? 1 : 2;
  return (
    (typed.stem === stem ? 0 : spelling) +
    (typed.begin === begin ? 0 : 3) +
    (typed.end === end ? 0 : 1) +
    // What is left of a word that was taken apart too far is short.
    (stem.length < 4 ? 4 : 0)
  );
}
