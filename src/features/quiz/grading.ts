import { answerHash, matchesAnswerHash } from '../../core/text/answer-hash';
import { isChoiceQuestion, type QuizChoiceQuestion, type QuizQuestion } from './data/quiz-question';
import type { QuizAnswer } from './data/quiz-results';

/** Whether an answer is right; null where only the server can tell. */
export function verdictOf(question: QuizQuestion, answer: QuizAnswer): boolean | null {
  if (answer.is === 'ChoiceAnswer') {
    return canCheckLocally(question) ? isRightChoice(question, answer.index) : null;
  }
  if (question.is !== 'sentenceOrder' || !question.nonce) return null;
  const { nonce, orderTokens } = question;
  return orderTokens.includes(answerHash(nonce, answer.parts.join('/')));
}

export const canCheckLocally = (question: QuizQuestion): question is QuizChoiceQuestion =>
  isChoiceQuestion(question) && !!question.nonce && !!question.answerToken;

export const isRightChoice = ({ nonce, answerToken }: QuizChoiceQuestion, index: number): boolean =>
  matchesAnswerHash({ nonce: nonce ?? '', token: answerToken ?? '' }, String(index));

/** Tries them all: the right one is not on the device. */
export function findHashedOptionIndex(nonce: string, token: string, count: number): number | null {
  const places = Array.from({ length: count }, (_, index) => index);
  return places.find((index) => answerHash(nonce, String(index)) === token.toLowerCase()) ?? null;
}
