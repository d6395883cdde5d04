import { once } from '../../src/core/text/once';
import { dictionary, type DictionaryWord } from './dictionary';
import { englishNamesOf, spokenEnglish } from './english-forms';
import { bare, phrasesIn } from './indonesian-meanings';
import { inTurns, Lists } from './lists';
import { meaningsBesideOthers } from './meanings-in-context';
import { slipFinder } from './one-slip';
import { wordsByName } from './token-words';

/**
 * The words for a word or a phrase: trains, took a picture, where is the station. Empty unless all of it is English, but
 * for the slips of who surely types English.
 */
export async function wordsInEnglish(
  typed: string,
  hasSlips: boolean,
): Promise<readonly DictionaryWord[]> {
  const words = plainEnglish(typed).split(' ');
  const phrases = await partsIn(words, words.length, hasSlips);
  if (!phrases) return [];
  // Who looks for catch a cold may mean the cold.
  const each = (words.length > 1 && (await partsIn(words, 1, false))) || [];
  const [first = [], ...others] = [...phrases, ...each];
  return [...new Set(inTurns([first, ...others.map((part) => part.slice(0, 3))]))];
}

type Part = readonly DictionaryWord[];

/** The longest phrase goes first: how much, get up. Null where a word is unknown. */
async function partsIn(
  words: readonly string[],
  longest: number,
  hasSlips: boolean,
): Promise<readonly Part[] | null> {
  const { wordsFor, slipsTo } = await englishMeanings();
  const parts: Part[] = [];
  let at = 0;
  while (at < words.length) {
    const phrases = Array.from({ length: longest }, (_, less) =>
      words.slice(at, at + longest - less),
    );
    const found = phrases.find((one) => isTelling(one) && wordsFor(one.join(' ')).length > 0);
    const [word = ''] = words.slice(at);
    const meant = found?.join(' ') ?? (hasSlips && !smallWords.has(word) ? slipsTo(word)[0] : null);
    if (meant) parts.push(wordsFor(meant));
    else if (!smallWords.has(word)) return null;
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
    .replace(/\b(?:an?|the|my|your|his|her|our|their|some)\b ?/g, '')
    .trim();

const englishMeanings = once(async () => {
  const [first, others] = [new Lists<DictionaryWord>(), new Lists<DictionaryWord>()];
  for (const { word, gloss, isFirst } of await glosses()) {
    const list = isFirst && !gloss.includes('(') ? first : others;
    for (const name of [gloss, ...phrasesIn(gloss)].map(plainEnglish))
      for (const one of gloss.startsWith('to ') ? [name, `to ${name}`] : [name])
        list.add(one, word);
  }
  const wordsFor = (text: string): Part => {
    const names = englishNamesOf(text);
    return [...new Set(names.flatMap((name) => [...first.of(name), ...others.of(name)]))];
  };
  return { wordsFor, slipsTo: slipFinder([...first.all.keys(), ...spokenEnglish()]) };
});

/** What our words mean, and then what they mean beside others: 引く is to catch (a cold). */
async function glosses() {
  const own = (await dictionary()).words
    .filter(({ isOurs, writing }) => isOurs && !writing.startsWith('～'))
    .flatMap((word) =>
      (word.senses[0]?.glosses.en ?? []).map((gloss, at) => ({ word, gloss, isFirst: at === 0 })),
    );
  const named = await wordsByName();
  const besideOthers = meaningsBesideOthers().flatMap(({ name, meaning }) => {
    const [word] = name.startsWith('～') ? [] : (named.get(name) ?? []);
    const told = word ? meaning.en.filter((gloss) => gloss.includes('(')) : [];
    return told.flatMap((gloss) => (word ? { word, gloss, isFirst: false } : []));
  });
  return [...own, ...besideOthers];
}

/** They hold a sentence together. */
const smallWords: ReadonlySet<string> = new Set(
  `to up of in on at by is are am was were be been being i im ive you youre he hes she shes it its we they me him them us
  do does did dont doesnt didnt not can cant could will would want like have has had there and or for with from this that
  please very much so too let lets go going id ill`.split(/\s+/),
);
