import { isKanaOnly, katakanaToHiragana } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { dictionary, type DictionaryWord } from '../content/dictionary';
import { bare } from './glosses';
import { inflectionOf, type Inflection } from './inflections';
import { shortened, typedSound } from './typed-sounds';

/** A word with all by which it is found, made ready once. */
export interface IndexedWord {
  readonly word: DictionaryWord;
  readonly writings: readonly string[];
  /** With fewer kana: 引越し for 引っ越し. */
  readonly shortWriting: string;
  readonly sounds: readonly string[];
  readonly shortSound: string;
  readonly inflection: Inflection | null;
  /** What the word means first, in each language on a line of its own. */
  readonly headlines: string;
  /** Those that hold for all things: 使う is memakai, 着る is memakai (baju). */
  readonly plainHeadlines: string;
  /** All that we say of the word ourselves: high, and expensive as well. */
  readonly ownMeanings: string;
  readonly meanings: string;
}

export const indexedWords = once(async () => (await dictionary()).words.map(indexed));

function indexed(word: DictionaryWord): IndexedWord {
  // すみません is said すいません as well.
  const said = word.isOurs ? word.otherWritings.filter(isKanaOnly) : [];
  const sounds = [...(word.taught?.readings ?? [word.kana]), ...said].map(typedSound);
  const glosses = word.senses.map(({ glosses: { en, id } }) => (en === id ? [en] : [en, id]));
  const first = glosses[0]?.map(([headline = '']) => headline) ?? [];
  return {
    word,
    shortWriting: word.writing.replace(
      /(?<=\p{Script=Han})[^のがにを\P{Script=Hiragana}]{1,2}(?=\p{Script=Han})/gu,
      '',
    ),
    writings: [word.writing.replace('～', ''), ...word.otherWritings].map(katakanaToHiragana),
    sounds,
    shortSound: shortened(sounds[0] ?? ''),
    inflection: inflectionOf(word),
    headlines: linesOf(first),
    plainHeadlines: linesOf(first.filter((gloss) => !gloss.includes('('))),
    ownMeanings: linesOf(word.isOurs ? (glosses[0]?.flat() ?? []) : []),
    meanings: linesOf(glosses.flat(2)),
  };
}

const linesOf = (glosses: readonly string[]): string => `\n${glosses.map(bare).join('\n')}\n`;
