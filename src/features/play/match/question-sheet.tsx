import type { ReactNode } from 'react';

import { StudySheet } from '../../../core/design/components/study-sheet';
import { textOrNull, type JsonObject } from '../../../core/records/json/values';

import styles from './match.module.css';

/** The sheet that all questions share, with one place for what is said about them. */
export const QuestionSheet = ({
  question,
  feedback,
  isUrgent = false,
  children,
}: {
  question: JsonObject;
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
