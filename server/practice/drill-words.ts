import type { UiLocale } from '../../src/core/models/account';
import { isCollected } from '../../src/core/models/flashcards';
import { shuffled } from '../../src/core/practice/shuffled';
import { once } from '../../src/core/text/once';
import { normalizeAnswer } from '../../src/core/text/word-answer';
import {
  dictionary,
  levels,
  type DictionaryWord,
  type Level,
  type Sense,
} from '../content/dictionary';
import { isCrude } from '../content/jisho';
import { allWords } from '../content/words';
import { readingOf, tokensOf } from '../japanese/tokenizer';
import { isPaused } from '../study/cards';
import type { Study } from '../study/study';
import { sharesMeaning } from './alike-words';
import { wordChoices, type Choices } from './questions';

/** Fewer make no session. */
export const fewestWords = 5;

/**
 * What each level has to practise: our own list, as it is taught, and above it what the dictionary has for
 * everybody.
 */
export const wordsByLevel = once(async () => {
  const { words, byId } = await dictionary();
  const taught = allWords.flatMap(({ id }) => byId.get(id) ?? []);
  const byLevel = (level: Level) =>
    ['N5', 'N4'].includes(level)
      ? taught.filter((word) => word.level === level)
      : words.filter((word) => word.level === level && isForAll(word));
  return new Map(levels.map((level) => [level, byLevel(level)]));
});

/** Pieces of words, and what only specialists say, teach nobody a language. */
const unfit = /prefix|suffix|counter|abbreviation|archai|obsolete|slang|execution$/;
export const isEveryday = ({ classes, glosses }: Sense): boolean =>
  !unfit.test([...classes, ...glosses.en].join());

/** Common, nothing to blush at, no name, and read as anybody would read it. */
function isForAll({ isCommon, writing, kana, entry, senses: [sense] }: DictionaryWord): boolean {
  if (!isCommon || !entry || Array.from(writing).length < 2 || isCrude(entry) || !sense)
    return false;
  const isName = tokensOf(writing).some((token) => token.partOfSpeechSubcategory1 === '固有名詞');
  const isReadSo = normalizeAnswer(readingOf(writing)) === normalizeAnswer(kana);
  return isReadSo && !isName && isEveryday(sense);
}

/** The words that a learner has chosen to study. */
export async function collectedWords(study: Study): Promise<readonly DictionaryWord[]> {
  const { byId } = await dictionary();
  return study.rowsOf('wordCards').flatMap(({ id, data }) => {
    const word = byId.get(Number(data.wordId));
    const isIn = data.direction === 'jp_to_en' && isCollected(data);
    return word && isIn && !isPaused({ kind: 'word', id, data }) ? [word] : [];
  });
}

/** Its first meaning, short enough for a button. */
export const meaningOf = ({ senses: [sense], isOurs }: DictionaryWord, locale: UiLocale): string =>
  (sense?.glosses[locale] ?? []).slice(0, isOurs ? 3 : 2).join(', ');

/** A word among others of its level and kind. None of them is written, read or translated alike. */
export async function drillChoices(
  word: DictionaryWord,
  count = 4,
): Promise<Choices<DictionaryWord>> {
  const { byId } = await dictionary();
  if (word.taught) {
    const { choices, correctIndex } = wordChoices(word.taught, count);
    return { choices: choices.flatMap(({ id }) => byId.get(id) ?? []), correctIndex };
  }
  return choicesAmong(word, (await wordsByLevel()).get(word.level) ?? [], count);
}

/**
 * The word among others that nobody could take for it, first those of its kind. Our lists and the package have their
 * own way to say what a word means, which would tell the one that comes from elsewhere.
 */
export function choicesAmong(
  word: DictionaryWord,
  words: readonly DictionaryWord[],
  count = 4,
): Choices<DictionaryWord> {
  const pool = shuffled(words);
  const near = pool.filter((other) => kindOf(other) === kindOf(word));
  const told = (others: readonly DictionaryWord[]) =>
    others.filter(({ isOurs }) => isOurs === word.isOurs);
  const chosen = [word];
  for (const other of [...told(near), ...near, ...told(pool), ...pool]) {
    if (chosen.length === count) break;
    if (!chosen.some((one) => isTakenFor(one, other))) chosen.push(other);
  }
  const choices = shuffled(chosen);
  return { choices, correctIndex: choices.indexOf(word) };
}

/** A meaning tells a verb from a noun, but not "verb (-u)" from "verb (-ru)". The package says none of numbers. */
function kindOf({ senses: [sense] }: DictionaryWord): string {
  const [name = 'noun'] = sense?.classes ?? [];
  return /\b(?:verb|noun|adjective)\b/.exec(name)?.[0] ?? name;
}

const meaningsOf = ({ senses }: DictionaryWord) => ({
  en: senses.flatMap(({ glosses }) => glosses.en),
  id: senses.flatMap(({ glosses }) => glosses.id),
});

export const isTakenFor = (a: DictionaryWord, b: DictionaryWord) =>
  a.writing === b.writing || a.kana === b.kana || sharesMeaning(meaningsOf(a), meaningsOf(b));
