import type { AssessmentAnswer } from './data/assessment-paper';
import type { AssessmentQuestion } from './data/assessment-question';

/** What is held of an answer, and what the learner may do to it. */
export interface AnswerProps<Q extends AssessmentQuestion = AssessmentQuestion> {
  readonly question: Q;
  readonly answer: AssessmentAnswer | null;
  /** Whether learners found their own answer right. */
  readonly selfGrade: boolean | null;
  readonly editable: boolean;
  readonly onAnswer: (answer: AssessmentAnswer) => void;
  readonly onSelfGrade: (correct: boolean) => void;
}
export type Variant<N extends AssessmentQuestion['is']> = Extract<
  AssessmentQuestion,
  { readonly is: N }
>;

export const typedText = (answer: AssessmentAnswer | null): string =>
  typeof answer === 'string' ? answer : '';
