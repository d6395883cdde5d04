import type { UiLocale } from '../../../src/core/models/account';
import type { DictionaryWord } from '../../content/dictionary';
import { shuffled } from '../../shared/cards';
import { drillChoices, isAlike, meaningOf } from '../../shared/drill-words';

export interface MeaningQuestion {
  readonly correctSenseId: number;
  readonly choices: readonly { readonly senseId: number; readonly text: string }[];
}

/** Asks for what a word means first: the rest are shades that only a dictionary tells apart. */
export async function meaningQuestion(
  word: DictionaryWord,
  count: number,
  locale: UiLocale,
): Promise<MeaningQuestion> {
  // No other meaning of the word may stand among the wrong answers.
  const { choices } = await drillChoices(word, 2 * count);
  const wrong = choices.filter((other) => other !== word && !isAlike(word, other));
  const offered = [word, ...wrong.slice(0, count - 1)].map((one) => ({
    senseId: one.senses[0]?.id ?? one.id,
    text: meaningOf(one, locale),
  }));
  return { correctSenseId: offered[0]?.senseId ?? word.id, choices: shuffled(offered) };
}
