import { once } from '../../../src/core/text/once';
import { dictionary, type DictionaryWord } from '../../content/dictionary';
import { wordsByName } from '../../japanese/dictionary-entries';
import { meaningsBesideOthers } from '../../japanese/meaning/meanings-in-context';
import { inTurns, Lists } from '../../shared/lists-by-name';
import { bare, phrasesIn } from '../glosses';
import { slipFinder } from '../one-slip';
import { englishNamesOf, spokenEnglish } from './forms';

/**
 * The words for a word or a phrase: trains, took a picture, where is the station. Empty unless all of it is English;
 * who surely types English makes slips, and uses words that nobody knows.
 */
export async function wordsInEnglish(
  typed: string,
  isSure: boolean,
): Promise<readonly DictionaryWord[]> {
  const words = plainEnglish(typed)
    .split(' ')
    .filter((word) => word !== '');
  const phrases = await partsIn(words, words.length, isSure);
  if (!phrases) return [];
  // Who looks for catch a cold may mean the cold.
  const each = (words.length > 1 && (await partsIn(words, 1, isSure))) || [];
  const [first = [], ...others] = [...phrases, ...each];
  return [...new Set(inTurns([first, ...others.map((part) => part.slice(0, 3))]))];
}

type Part = readonly DictionaryWord[];

/** The longest phrase goes first: how much, get up. Null where a word is unknown, unless it may be. */
async function partsIn(
  words: readonly string[],
  longest: number,
  isSure: boolean,
): Promise<readonly Part[] | null> {
  const { wordsFor, wordsNear } = await englishMeanings();
  const parts: Part[] = [];
  let at = 0;
  while (at < words.length) {
    const phrases = Array.from({ length: longest }, (_, less) =>
      words.slice(at, at + longest - less),
    );
    const found = phrases.find((one) => isTelling(one) && wordsFor(one.join(' ')).length > 0);
    const [word = ''] = words.slice(at);
    if (found) parts.push(wordsFor(found.join(' ')));
    else if (!smallWords.has(word)) {
      const near = wordsNear(word, isSure);
      if (near.length > 0) parts.push(near);
      else if (!isSure) return null;
    }
    at += found?.length ?? 1;
  }
  return parts;
}

const isTelling = ([first = '', ...others]: readonly string[]): boolean =>
  others.length > 0 || !smallWords.has(first);

/** As a gloss and as a learner may write it: I'm, the bill, to be hungry. */
const plainEnglish = (text: string): string =>
  bare(text)
    .replace(/['’]/g, '')
    .replace(/\W+/g, ' ')
    .replace(/\b(?:would|id) like\b/g, 'want')
    .replace(/\b(?:an?|the|my|your|his|her|our|their|some)\b ?/g, '')
    .trim();

const englishMeanings = once(async () => {
  const [own, rare] = [new Lists<Meaning>(), new Lists<Meaning>()];
  const kin = new Lists<DictionaryWord>();
  for (const meaning of (await meanings()).toSorted((a, b) => a.place - b.place)) {
    const { word, gloss } = meaning;
    for (const name of [gloss, ...phrasesIn(gloss)].map(plainEnglish)) {
      for (const one of gloss.startsWith('to ') ? [name, `to ${name}`] : [name])
        (word.isOurs ? own : rare).add(one, meaning);
      if (word.isOurs && !name.includes(' ')) kin.add(stemOf(name), word);
    }
  }
  const namedIn = (list: Lists<Meaning>, text: string): Part => [
    ...new Set(englishNamesOf(text).flatMap((name) => list.of(name).map(({ word }) => word))),
  ];
  const wordsFor = (text: string) => namedIn(own, text);
  const slipsTo = slipFinder([...own.all.keys(), ...spokenEnglish()]);
  const wordsNear = (word: string, hasSlips: boolean): Part => {
    const known = [...kin.of(stemOf(word)), ...namedIn(rare, word)];
    const isMissing = known.length === 0 && hasSlips;
    return [...new Set(isMissing ? slipsTo(word).slice(0, 1).flatMap(wordsFor) : known)];
  };
  return { wordsFor, wordsNear, isGloss: (name: string) => own.all.has(name) };
});

/** Whether one of our words has this meaning. */
export const isEnglishMeaning = async (name: string): Promise<boolean> =>
  (await englishMeanings()).isGloss(name);

/** Allergic and allergy, agree and agreement. Short words only look alike. */
const stemOf = (word: string): string =>
  word.replace(
    /(?<=^\w{4,}?)(?:i?ness|ments?|i?ous|i?ly|ical|ic|ies|i?ed|i?ful|able|ions?|ing|ers?|es?|y|s)+$/,
    '',
  );

interface Meaning {
  readonly word: DictionaryWord;
  readonly gloss: string;
  /** The likelier it is meant, the lower. */
  readonly place: number;
}

/** What words mean, and what they mean beside others: 引く is to catch (a cold). */
async function meanings(): Promise<readonly Meaning[]> {
  const { words } = await dictionary();
  const places = new Map(words.map((word, at) => [word, Math.log(1 + at / 50)]));
  const meaningOf = (word: DictionaryWord, gloss: string, distance: number): Meaning => {
    // Cold is 寒い, and a cold 風邪.
    const isNarrow = /\(|^an? /.test(gloss);
    return { word, gloss, place: (places.get(word) ?? 0) + distance + Number(isNarrow) / 2 };
  };
  const listed = words
    .filter(({ isOurs, isCommon, writing }) => (isOurs || isCommon) && !writing.startsWith('～'))
    .flatMap((word) =>
      (word.senses[0]?.glosses.en ?? []).map((gloss, at) =>
        meaningOf(word, gloss, Math.min(at, 1)),
      ),
    );
  const named = await wordsByName();
  const besideOthers = meaningsBesideOthers().flatMap(({ name, meaning }) => {
    const [word] = name.startsWith('～') ? [] : (named.get(name) ?? []);
    const told = word ? meaning.en.filter((gloss) => gloss.includes('(')) : [];
    return told.flatMap((gloss) => (word ? meaningOf(word, gloss, 3) : []));
  });
  return [...listed, ...besideOthers];
}

/** They hold a sentence together. */
const smallWords: ReadonlySet<string> = new Set(
  `to up off out down away of in on at by is are am was were be been being i im ive you youre he hes she shes it its we they me him them us
  do does did dont doesnt didnt not can cant could will would want have has had there and or for with from this that
  please very much so too let lets go going id ill just
  than as any own he his himself myself yourself ourselves themselves cannot couldnt wouldnt shouldnt isnt arent wasnt
  werent hasnt havent theyre weve youve youll shes well such these those`.split(/\s+/),
);
