import type { ReactNode } from 'react';

import { StudySheet } from '../../../core/design/components/study-sheet';
import { textOrNull } from '../../../core/records/json/values';
import type { VersusQuestion } from '../live/wire';

import styles from './match.module.css';

/** The sheet that all questions share, with one place for what is said about them. */
export const QuestionSheet = ({
  question,
  feedback,
  isUrgent = false,
  children,
}: {
  question: VersusQuestion;
  feedback?: ReactNode;
  isUrgent?: boolean | undefined;
  children: ReactNode;
}) => (
  <StudySheet
    edge={isUrgent ? 'danger' : undefined}
    foot={feedback ?? <p className={styles.instruction}>{textOrNull(question.instruction)}</p>}
  >
    {children}
  </StudySheet>
);
