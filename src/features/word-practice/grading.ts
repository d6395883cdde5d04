import { answerHash, matchesAnswerHash } from '../../core/text/answer-hash';
import { normalizeAnswer } from '../../core/text/word-answer';
import type { WordChoiceQuestion, WordReadingQuestion } from './data/practice-question';

export interface ChoiceGrade {
  readonly correct: boolean;
  /** Null where even the device does not know. */
  readonly correctIndex: number | null;
}

/** Null for a question that only the server can grade. */
export function gradeChoice(question: WordChoiceQuestion, index: number): ChoiceGrade | null {
  const correctIndex = question.answers?.correctIndex ?? hashedIndex(question);
  if (correctIndex === undefined) return null;
  return { correct: index === correctIndex, correctIndex };
}

/** Tries all places: the device was not told the right one. */
function hashedIndex({ nonce, answerToken: token, choices }: WordChoiceQuestion) {
  if (!nonce || !token) return undefined;
  const found = choices.findIndex((_, at) => matchesAnswerHash({ nonce, token }, String(at)));
  return found < 0 ? null : found;
}

/** Whether the device knows the typed reading for a right one. Nothing typed is never right. */
export function gradeReading(question: WordReadingQuestion, typed: string): boolean {
  const { answers, readingTokens, nonce } = question;
  const reading = normalizeAnswer(typed);
  if (reading === '') return false;
  const accepted = answers?.acceptedReadings ?? [];
  if (accepted.length > 0) return accepted.includes(reading);
  return readingTokens.includes(answerHash(nonce, reading));
}
