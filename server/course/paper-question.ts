import type { AnswerReveal } from '../../src/features/assessments/data/assessment-outcome';
import type { AssessmentQuestion } from '../../src/features/assessments/data/assessment-question';
import type { Told } from '../shared/reply';
import type { Page } from './page';

export type Shown = Told<AssessmentQuestion, 'type'>;

/** As the server keeps it. The learner is shown all but the answer. */
export interface PaperQuestion {
  readonly shown: Shown;
  /** Null where there is nothing to choose. */
  readonly correctIndex: number | null;
  /** What may be typed. Without either the learner judges alone. */
  readonly accepted?: readonly string[];
  readonly reveal: Told<AnswerReveal>;
}

export const choiceQuestion = (shown: Shown, correctIndex: number): PaperQuestion => ({
  shown: { ...shown, type: 'multiple_choice' },
  correctIndex,
  reveal: { correctIndex },
});

export const howToRead = (japanese: string, page: Page): string =>
  page.text([`How do you read ${japanese}?`, `${japanese} dibaca apa?`], 0);
