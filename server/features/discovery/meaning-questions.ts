import type { UiLocale } from '../../../src/core/models/account';
import { shuffled } from '../../../src/core/practice/shuffled';
import type { DiscoveryChoice } from '../../../src/features/discovery/data/discovery-replies';
import type { DictionaryWord, Sense } from '../../content/dictionary';
import { drillChoices, isEveryday, isTakenFor, meaningOf } from '../../practice/drill-words';
import type { Told } from '../../shared/reply';

/** More of them are shades that only a dictionary tells apart. */
const mostMeanings = 4;

interface MeaningQuestion {
  readonly correctSenseId: number;
  readonly choices: readonly Told<DiscoveryChoice>[];
}

/** One question for each meaning of a word, the main one first. A word on our lists has the one that stands there. */
export async function meaningQuestions(
  word: DictionaryWord,
  count: number,
  locale: UiLocale,
): Promise<readonly MeaningQuestion[]> {
  const [main, ...others] = word.senses;
  if (!main) return [];
  const senses = [main, ...(word.isOurs ? [] : others.filter(isForAll))].slice(0, mostMeanings);
  return Promise.all(senses.map((sense) => questionAbout(sense, word, count, locale)));
}

/** The dictionary says first who alone uses a word so: "(math) positive". */
const isForAll = (sense: Sense): boolean =>
  isEveryday(sense) && !sense.glosses.en[0]?.startsWith('(');

async function questionAbout(
  sense: Sense,
  word: DictionaryWord,
  count: number,
  locale: UiLocale,
): Promise<MeaningQuestion> {
  // No other meaning of the word may stand among the wrong answers.
  const { choices } = await drillChoices(word, 2 * count);
  const wrong = choices.filter((other) => other !== word && !isTakenFor(word, other));
  const offered = [{ ...word, senses: [sense] }, ...wrong.slice(0, count - 1)].map(
    (one): Told<DiscoveryChoice> => ({
      senseId: one.senses[0]?.id ?? one.id,
      text: meaningOf(one, locale),
    }),
  );
  return { correctSenseId: sense.id, choices: shuffled(offered) };
}
