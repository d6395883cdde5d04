import { once } from '../../../src/core/text/once';
import { dictionary, type DictionaryWord, type Sense } from '../../content/dictionary';
import { Lists } from '../../shared/lists-by-name';
import { bare, phrasesIn } from '../glosses';
import { slipFinder } from '../one-slip';
import { smallWords, spellingsOf, withoutSpaces, withoutVowels } from './spoken';
import { takenApart, type Parts } from './stems';

/** A word with one of its meanings. The further back it is, the higher its place. */
export interface Candidate {
  readonly word: DictionaryWord;
  readonly place: number;
}

/** What is made from a stem, and how: membelikan from beli. */
export interface Kin extends Parts {
  readonly words: readonly Candidate[];
}

/** Words by what they mean in Indonesian. */
export const indonesianMeanings = once(async () => {
  const [exact, phrases] = [new Lists<Candidate>(), new Lists<Candidate>()];
  const [kin, hurried] = [new Lists<Kin>(), new Lists<Candidate>()];
  const meanings = new Lists<Candidate>();
  for (const word of (await dictionary()).words) {
    for (const { gloss, place } of glossesOf(word)) {
      meanings.add(bare(gloss), { word, place });
      for (const name of phrasesIn(gloss).flatMap(phraseNames)) phrases.add(name, { word, place });
    }
  }
  for (const [text, words] of meanings.all) {
    for (const one of words) exact.add(withoutSpaces(text), one);
    for (const one of kinIn(text, words))
      for (const spelling of spellingsOf(one.stem)) kin.add(spelling, one);
    for (const one of words.filter(isOurs)) hurried.add(withoutVowels(text), one);
  }
  const known = [...meanings.all].filter(([, words]) => words.some(isOurs));
  return { exact, phrases, kin, hurried, slipsTo: slipFinder(known.map(([text]) => text)) };
});

/** First what we teach, then what else is ours. Of the package's words we go by the first meaning alone. */
function glossesOf({ taught, isOurs: ours, senses }: DictionaryWord) {
  const [first = [], ...others] = senses.filter(isTranslated).map(({ glosses }) => glosses.id);
  const rarity = taught ? 0 : ours ? 2 : 6;
  return [
    ...first
      .slice(0, ours ? first.length : 1)
      .map((gloss, at) => ({ gloss, place: rarity + Number(at > 0 || gloss.includes('(')) })),
    ...(taught ? others : []).flat().map((gloss) => ({ gloss, place: 3 })),
  ];
}

const isTranslated = ({ glosses: { en, id } }: Sense): boolean => en !== id;
const isTaught = ({ place }: Candidate): boolean => place < 2;
const isOurs = ({ place }: Candidate): boolean => place < 4;

/** A phrase is found by each of its words too: kurus for menjadi kurus. */
function kinIn(text: string, words: readonly Candidate[]): readonly Kin[] {
  if (!text.includes(' ')) return takenApart(text).map((parts) => ({ ...parts, words }));
  const telling = text.split(' ').filter((word) => !smallWords.has(word));
  const begin = words.some(isTaught) ? '' : '…';
  return words.some(isOurs) ? telling.map((stem) => ({ stem, begin, end: '…', words })) : [];
}

/** By the stem of the first word: nyuci pakaian and mencuci pakaian are both cuci pakaian. */
export function phraseNames(phrase: string): readonly string[] {
  const [first = '', ...others] = phrase.split(' ');
  const stems = takenApart(first).map(({ stem }) => [stem, ...others]);
  return stems.map((words) => words.map((word) => spellingsOf(word)[0]).join(' '));
}
