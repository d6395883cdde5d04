import type { AnswerReveal, AttemptResult, QuestionBreakdown } from './data/assessment-outcome';
import type { AssessmentAnswer } from './data/assessment-paper';
import type { AssessmentQuestion } from './data/assessment-question';

/** From 0 to 1. */
const creditOf = ({ credit, correct }: QuestionBreakdown): number => credit ?? (correct ? 1 : 0);

export const totalCredit = ({ breakdown }: AttemptResult): number =>
  breakdown.filter(({ gradable }) => gradable).reduce((sum, item) => sum + creditOf(item), 0);

export const isPartlyRight = ({ correct, credit }: QuestionBreakdown): boolean =>
  correct !== true && credit !== null && credit > 0 && credit < 1;

export const hasPartialCredit = ({ breakdown }: AttemptResult): boolean =>
  breakdown.some(isPartlyRight);

export function correctAnswerText(
  { modelAnswer, acceptedAnswers, correctIndex }: AnswerReveal,
  question: AssessmentQuestion | null,
): string | null {
  if (modelAnswer) return modelAnswer;
  if (acceptedAnswers.length > 0) return acceptedAnswers.join(', ');
  return (question?.is === 'choice' && question.choices[correctIndex ?? -1]) || null;
}

/** What was chosen or typed, in words. */
export function answerText(
  answer: AssessmentAnswer | null,
  question: AssessmentQuestion | null,
): string | null {
  if (typeof answer !== 'number') return answer || null;
  return (question?.is === 'choice' && question.choices[answer]) || null;
}

/** What a question is called in a list. */
export function questionTitle(question: AssessmentQuestion | null): string | null {
  switch (question?.is) {
    case 'choice':
    case 'blank':
      return question.question || null;
    case 'translation':
      return question.prompt || null;
    case 'numberReading':
      return String(question.numericValue);
    case 'unknown':
    case undefined:
      return null;
  }
}
