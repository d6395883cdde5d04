import type { UiLocale } from '../../src/core/models/account';
import { once } from '../../src/core/text/once';
import { dictionary, levels, type DictionaryWord, type Level } from '../content/dictionary';
import { isPaused, shuffled } from './cards';
import { sharesMeaning } from './mistakes';
import { wordChoices, type Choices } from './questions';
import { isCollected, type Study } from './study';

/** Fewer make no session. */
export const fewestWords = 5;

/** Pieces of words, and what only specialists say, teach nobody a language. */
const unfit = /prefix|suffix|counter|abbreviation|archai|slang/;

/** What each level has to practise: our own list, and above it the common words of the dictionary. */
export const wordsByLevel = once(async () => {
  const { words } = await dictionary();
  const fits = ({ taught, isCommon, writing, senses: [sense] }: DictionaryWord) =>
    taught !== null ||
    (isCommon &&
      Array.from(writing).length > 1 &&
      sense !== undefined &&
      !unfit.test([...sense.classes.en, ...sense.glosses.en].join()));
  const byLevel = (level: Level) =>
    words.filter(
      (word) =>
        word.level === level && fits(word) && (!['N5', 'N4'].includes(level) || word.taught),
    );
  return new Map(levels.map((level) => [level, byLevel(level)]));
});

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
export const meaningOf = ({ senses: [sense], taught }: DictionaryWord, locale: UiLocale): string =>
  (sense?.glosses[locale] ?? []).slice(0, taught ? 3 : 2).join(', ');

/** How the word may be read where it means what is asked. */
export async function readingsOf(word: DictionaryWord): Promise<readonly string[]> {
  const { words } = await dictionary();
  const alike = words.filter(
    (other) => other.writing === word.writing && sharesMeaning(meaningsOf(word), meaningsOf(other)),
  );
  return [...new Set([word.kana, ...alike.map(({ kana }) => kana)])];
}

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

/** The word among others that nobody could take for it, first those of its kind. */
export function choicesAmong(
  word: DictionaryWord,
  words: readonly DictionaryWord[],
  count = 4,
): Choices<DictionaryWord> {
  const pool = shuffled(words);
  const isNear = (other: DictionaryWord) => kindOf(other) === kindOf(word);
  const chosen = [word];
  for (const other of [...pool.filter(isNear), ...pool]) {
    if (chosen.length === count) break;
    if (!chosen.some((one) => isAlike(one, other))) chosen.push(other);
  }
  const choices = shuffled(chosen);
  return { choices, correctIndex: choices.indexOf(word) };
}

const kindOf = ({ senses: [sense] }: DictionaryWord) => sense?.classes.en[0];

const meaningsOf = ({ senses }: DictionaryWord) => ({
  en: senses.flatMap(({ glosses }) => glosses.en),
  id: senses.flatMap(({ glosses }) => glosses.id),
});

export const isAlike = (a: DictionaryWord, b: DictionaryWord) =>
  a.writing === b.writing || a.kana === b.kana || sharesMeaning(meaningsOf(a), meaningsOf(b));
