import type { UiLocale } from '../../../src/core/models/account';
import type { DictionaryWord, Sense } from '../../content/dictionary';
import { shuffled } from '../../shared/cards';
import { drillChoices, isAlike, meaningOf } from '../../shared/drill-words';

/** More of them are shades that only a dictionary tells apart. */
const mostMeanings = 4;

export interface MeaningQuestion {
  readonly correctSenseId: number;
  readonly choices: readonly { readonly senseId: number; readonly text: string }[];
}

/** One question for each meaning of a word, the main one first. */
export async function meaningQuestions(
  word: DictionaryWord,
  count: number,
  locale: UiLocale,
): Promise<readonly MeaningQuestion[]> {
  const questions = sensesIn(word, locale).map(async (sense) => {
    // No other meaning of the word may stand among the wrong answers.
    const { choices } = await drillChoices(word, 2 * count);
    const others = choices.filter((other) => other !== word && !isAlike(word, other));
    const wrong = others.slice(0, count - 1).map((other) => ({
      senseId: other.senses[0]?.id ?? other.id,
      text: meaningOf(other, locale),
    }));
    const right = { senseId: sense.id, text: sense.glosses[locale].slice(0, 3).join(', ') };
    return { correctSenseId: sense.id, choices: shuffled([right, ...wrong]) };
  });
  return Promise.all(questions);
}

/** An answer in another language than the others would give itself away. */
function sensesIn({ senses, taught }: DictionaryWord, locale: UiLocale): readonly Sense[] {
  return senses.slice(0, taught && locale === 'id' ? 1 : mostMeanings);
}
