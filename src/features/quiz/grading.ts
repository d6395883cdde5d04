import { answerHash, matchesAnswerHash } from '../../core/text/answer-hash';
import {
  isChoiceQuestion,
  type QuizChoiceQuestion,
  type QuizOrderQuestion,
  type QuizQuestion,
} from './data/quiz-question';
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

/** Of more there are too many orders to try. */
const mostFragments = 7;

/** Thousands of tries on a phone: not again at each drawing. */
const foundOrders = new WeakMap<QuizOrderQuestion, readonly number[] | null>();

/**
 * The places of the fragments in the order in which the sentence was written; null where only the server knows it.
 */
export function findHashedOrder(question: QuizOrderQuestion): readonly number[] | null {
  const found = foundOrders.get(question);
  if (found !== undefined) return found;
  const order = tryOrders(question);
  foundOrders.set(question, order);
  return order;
}

function tryOrders({ fragments, nonce, orderTokens }: QuizOrderQuestion): readonly number[] | null {
  if (!nonce || fragments.length > mostFragments) return null;
  const places = fragments.map((_, place) => place);
  // The first token is that of the sentence itself. The other orders are right, but often nobody says it that way.
  for (const token of orderTokens) {
    for (const order of ordersOf(places)) {
      const words = order.map((place) => fragments[place]);
      if (answerHash(nonce, words.join('/')) === token) return order;
    }
  }
  return null;
}

function* ordersOf(places: readonly number[]): Generator<readonly number[]> {
  if (places.length === 0) yield [];
  for (const first of places) {
    const others = places.filter((place) => place !== first);
    for (const rest of ordersOf(others)) yield [first, ...rest];
  }
}
