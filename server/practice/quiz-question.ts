/*
 * Turns choices that have a written and a kana form into a question with two sides: what is shown,
 * and the answer that is accepted. An Ask builds such a question for a locale whenever it is
 * called.
 */
import type { UiLocale } from '../../src/core/models/account';
import type { QuizChoiceQuestion, QuizQuestion } from '../../src/features/quiz/data/quiz-question';
import { inKana, withoutReadings, type AnnotatedText } from '../content/text-tables';
import type { Told } from '../shared/reply';
import { choiceToken, type Answerable, type Choices } from './questions';

type Shown = Told<QuizQuestion, 'type'>;

/** The learner is shown all but the answer. */
export interface AskedQuestion extends Answerable {
  readonly shown: Shown;
}

/** Makes a question anew each time, with its choices in another order. */
export type Ask = (locale: UiLocale) => AskedQuestion;

export const gap = '＿＿＿';

interface Written {
  readonly writing: string;
  readonly kana: string;
}

export const written = (text: AnnotatedText): Written => ({
  writing: withoutReadings(text),
  kana: inKana(text),
});

export function choiceQuestion(
  type: string,
  { choices, correctIndex }: Choices<Written>,
  shown: Shown,
): AskedQuestion {
  // The token is a hash of the right place with a new nonce, so the same place gives another token
  // each time.
  const { nonce, token: answerToken } = choiceToken({ choices, correctIndex });
  // Both lists keep the order of the choices, so one index fits either.
  const texts: Told<QuizChoiceQuestion> = {
    choices: choices.map(({ writing }) => writing),
    choicesKana: choices.map(({ kana }) => kana),
  };
  return {
    shown: { type, ...shown, ...texts, nonce, answerToken },
    accepted: [String(correctIndex)],
  };
}
