import { Pill } from '../../../core/design/components/badges';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import { personCheckIcon } from '../../../core/design/icons/catalogue';
import { both, useText, type Both } from '../../../core/text/language';
import {
  isSubmissionDone,
  type Assignment,
  type AssignmentSubmission,
  type SubmissionState,
} from '../data/assignment';

import styles from './pieces.module.css';

type Progress = Pick<AssignmentSubmission, 'state' | 'progressValue' | 'progressTarget'>;

export function targetProgressRatio(submission: Progress): number {
  const { progressValue, progressTarget } = submission;
  if (progressTarget <= 0) return isSubmissionDone(submission) ? 1 : 0;
  return Math.min(Math.max(progressValue / progressTarget, 0), 1);
}

/** How far a student is on the way to the target, and what is left. */
export function AssignmentTargetProgress({ submission }: { submission: Progress }) {
  const t = useText();
  const isDone = isSubmissionDone(submission);
  const left = Math.max(submission.progressTarget - submission.progressValue, 0);
  return (
    <span className={styles.progress}>
      <ProgressBar
        size="tile"
        tone={isDone ? 'ok' : 'accent'}
        value={targetProgressRatio(submission)}
        label={t('Progress', 'Progres')}
      />
      {isDone ? (
        <TargetReached />
      ) : (
        <span className={styles.left}>{t(`${left} to go`, `Kurang ${left} lagi`)}</span>
      )}
    </span>
  );
}

export function TargetReached() {
  const t = useText();
  return <span className={styles.reached}>{t('Reached', 'Tercapai')}</span>;
}

const notStarted = { text: both('Not started', 'Belum mulai'), tone: 'muted' } as const;
const states: Readonly<
  Record<SubmissionState, { text: Both; tone: 'ok' | 'warn' | 'accent' | 'muted' }>
> = {
  completed: { text: both('Done', 'Selesai'), tone: 'ok' },
  completedLate: { text: both('Done late', 'Selesai terlambat'), tone: 'warn' },
  inProgress: { text: both('In progress', 'Dikerjakan'), tone: 'accent' },
  notStarted,
  unknown: notStarted,
};

export function SubmissionStateChip({
  submission: { state, manualDone },
}: {
  submission: AssignmentSubmission;
}) {
  const t = useText();
  const { text, tone } = states[state];
  return (
    <span className={styles.chips}>
      <Pill tone={tone}>{t(text)}</Pill>
      {manualDone && (
        <Pill tone="muted" icon={personCheckIcon}>
          {t('Marked done', 'Ditandai selesai')}
        </Pill>
      )}
    </span>
  );
}

/** Null where the server does not count, or there is nobody to count. */
export function assignmentCompletionRatio({
  completedCount,
  totalCount,
}: Pick<Assignment, 'completedCount' | 'totalCount'>): number | null {
  if (completedCount === null || totalCount === null || totalCount <= 0) return null;
  return Math.min(Math.max(completedCount / totalCount, 0), 1);
}

/** How many students are done, for the Sensei. */
export function AssignmentCompletionSummary({ assignment }: { assignment: Assignment }) {
  const t = useText();
  const ratio = assignmentCompletionRatio(assignment);
  if (ratio === null) return null;
  const done = `${assignment.completedCount} / ${assignment.totalCount}`;
  return (
    <span className={styles.progress}>
      <ProgressBar size="tile" value={ratio} label={t('Students done', 'Murid yang selesai')} />
      <span className={styles.left}>{t(`${done} done`, `${done} selesai`)}</span>
    </span>
  );
}
