import type { UiLocale } from '../../src/core/models/account';
import { inKana, withoutReadings, type AnnotatedText } from '../content/text-tables';
import { choiceToken, type Choices } from './questions';
import type { Json } from './reply';

/** As the server keeps it. The learner is shown all but the answer. */
export interface QuizQuestion {
  readonly shown: Json;
  readonly isRight: (answer: unknown) => boolean;
}

/** Makes a question anew each time, with its choices in another order. */
export type Ask = (locale: UiLocale) => QuizQuestion;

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
  shown: Json,
): QuizQuestion {
  const { nonce, token: answerToken } = choiceToken({ choices, correctIndex });
  const texts = {
    choices: choices.map(({ writing }) => writing),
    choicesKana: choices.map(({ kana }) => kana),
  };
  return {
    shown: { type, ...shown, ...texts, nonce, answerToken },
    isRight: (answer) => answer === correctIndex,
  };
}
