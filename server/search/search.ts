import { foldJapaneseWidth } from '../../src/core/text/japanese-width';
import { hasJapanese, isKanaOnly } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import type { DictionaryWord, Level } from '../content/dictionary';
import { textWords, type TextWord } from '../japanese/text-words';
import { inTurns, Lists } from '../shared/lists-by-name';
import { isSpokenEnglish } from './english/forms';
import { wordsInEnglish } from './english/words-in-english';
import { wordsInForeign } from './foreign-phrases';
import { bare } from './glosses';
import { wordsHeard } from './heard/words-heard';
import { indexedWords } from './indexed-words';
import { standardsFor } from './indonesian/spoken';
import { wordsInIndonesian } from './indonesian/words-in-indonesian';
import { kanaOf, matchesFor, ranks } from './matches';
import { slipFinder } from './one-slip';

/** No word is longer. A pasted page would take seconds, and nobody else is answered meanwhile. */
const longest = 100;

/**
 * The words for a text in kanji, kana, romaji, English or Indonesian. A whole match comes before a
 * beginning, that before a part, and then the word that is learned earlier.
 */
export async function searchWords(
  text: string,
  level?: Level | null,
): Promise<readonly DictionaryWord[]> {
  const typed = foldJapaneseWidth(text.slice(0, longest)).replaceAll('~', '').trim();
  if (typed === '') return [];
  const found = await matchesFor(typed, level);
  const isAtLevel = (word: DictionaryWord) => !level || word.level === level;
  const foreign = hasJapanese(typed) ? [] : await withForeign(typed.toLowerCase(), found);
  if (foreign.length > 0) return foreign.filter(isAtLevel);
  const meant = hasJapanese(typed) ? [] : await withMeant(typed.toLowerCase(), found);
  if (meant.length > 0) return meant.filter(isAtLevel);
  if (found.slice(0, ranks.alike).some(isFilled)) return found.flat();
  const parts = await wordsIn(typed);
  const within = parts.flatMap(({ word }) => (word && isAtLevel(word) ? word : []));
  // 足りない is 足りる, though 物足りない has it as a part.
  if (isForm(parts)) return [...new Set([...within, ...found.flat()])];
  if (found.length > 0) return found.flat();
  if (hasJapanese(typed)) return [...new Set(within)];
  const almost = await almostMeaning(bare(typed));
  const heard = almost.length > 0 ? almost : await wordsHeard(typed.toLowerCase());
  return (heard.length > 0 ? heard : await wordsInEnglish(typed, true)).filter(isAtLevel);
}

/** English words and phrases come before what is rarely meant, and romaji where nothing is called so. */
async function withForeign(
  typed: string,
  found: readonly (readonly DictionaryWord[])[],
): Promise<readonly DictionaryWord[]> {
  const isFound = (place: number) => found.slice(0, place).some(isFilled);
  if (isFound(ranks.untaught) && !isSpokenEnglish(typed)) return [];
  // te mo ii desu ka
  const isEnding = found
    .slice(0, ranks.rare)
    .flat()
    .some(({ writing }) => writing[0] === '～');
  const foreign = await wordsInForeign(typed, isEnding);
  return foreign.length > 0 ? [...new Set([...foreign, ...found.flat()])] : [];
}

/** What is typed as Indonesians speak stands beside what was found, unless that is what was typed. */
async function withMeant(
  typed: string,
  found: readonly (readonly DictionaryWord[])[],
): Promise<readonly DictionaryWord[]> {
  const isListed = standardsFor(typed).length > 0;
  if (!isListed && found.slice(0, ranks.untaught).some(isFilled)) return [];
  const meant = await wordsInIndonesian(typed);
  // Of a few words, what has them all in a row comes before what has one of them.
  const other = typed.includes(' ') ? ranks.inside : ranks.rare;
  const sure = found.slice(0, isListed ? ranks.form : other).flat();
  return meant.length > 0 ? [...new Set([...inTurns([sure, meant]), ...found.flat()])] : [];
}

/** What is one slip away from a meaning. */
async function almostMeaning(text: string): Promise<readonly DictionaryWord[]> {
  const { byHeadline, slipsTo } = await headlines();
  return slipsTo(text).flatMap(byHeadline.of);
}

const headlines = once(async () => {
  const byHeadline = new Lists<DictionaryWord>();
  for (const { word, headlines: lines } of await indexedWords())
    for (const line of new Set(lines.trim().split('\n'))) byHeadline.add(line, word);
  return { byHeadline, slipsTo: slipFinder(byHeadline.all.keys()) };
});

const isFilled = ({ length }: readonly DictionaryWord[]): boolean => length > 0;

/** What is no entry itself: 食べました, or a few words in a row. */
function wordsIn(text: string): Promise<readonly TextWord[]> {
  const kana = hasJapanese(text) ? text : kanaOf(text.toLowerCase());
  return isKanaOnly(kana) || kana === text ? textWords(kana.toWellFormed()) : Promise.resolve([]);
}

/** Of a verb or an adjective, with its endings. With ん alone it is rather another word: otosan. */
const isForm = ([first, ...endings]: readonly TextWord[]): boolean =>
  (first?.partOfSpeech === '形容詞' ||
    (first?.partOfSpeech === '動詞' && endings.some(({ text }) => text !== 'ん'))) &&
  endings.every(({ partOfSpeech }) => ['助詞', '助動詞'].includes(partOfSpeech));
