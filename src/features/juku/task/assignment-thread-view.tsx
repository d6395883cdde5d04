import { useServerNow } from '../../../core/account/server-now';
import { LabelChip } from '../../../core/design/components/badges';
import { MixedText } from '../../../core/design/components/mixed-text';
import { StaleNote } from '../../../core/design/components/stale-note';
import { calendarMonthIcon, targetIcon } from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { parseJlptLevel } from '../../../core/models/jlpt-level';
import { useNotifier } from '../../../core/state/react';
import { shortDate } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { assignmentTargetText, isAssignmentOverdue, type Assignment } from '../data/assignment';
import { assignmentThreadControllerProvider } from '../data/readings';
import { Discussion } from './discussion';
import { ProgressSheet } from './progress-sheet';
import type { TaskPlace } from './task-commands';

import styles from './task.module.css';

/** What there is to do, how far the learner is with it, and what the class says about it. */
export function AssignmentThreadView({
  place,
  assignment,
  atDiscussion,
}: {
  place: TaskPlace;
  assignment: Assignment;
  /** Whoever was told of a comment comes for the last one. */
  atDiscussion: boolean;
}) {
  const [{ stale }, thread] = useNotifier(assignmentThreadControllerProvider(place));
  const { instructions, mySubmission } = assignment;
  return (
    <div className={styles.page}>
      {stale && <StaleNote cause={stale} onRetry={() => void thread.refresh()} />}
      <AssignmentFacts assignment={assignment} />
      {instructions && (
        <p className={styles.instructions}>
          <MixedText text={instructions} />
        </p>
      )}
      {mySubmission && <ProgressSheet place={place} submission={mySubmission} />}
      <Discussion place={place} atLast={atDiscussion} />
    </div>
  );
}

function AssignmentFacts({ assignment }: { assignment: Assignment }) {
  const t = useText();
  const locale = useUiLocale();
  const isOverdue = isAssignmentOverdue(assignment, useServerNow());
  const target = assignmentTargetText(assignment, locale);
  const level = parseJlptLevel(assignment.targetLevel);
  const date = assignment.dueAt !== null && shortDate(assignment.dueAt, locale);
  return (
    <div className={styles.facts}>
      {target && <AssignmentInfoChip icon={targetIcon}>{target}</AssignmentInfoChip>}
      {level && <LabelChip level={level} size="medium" />}
      {date && (
        <AssignmentInfoChip icon={calendarMonthIcon} isLoud={isOverdue}>
          {t(`Due ${date}`, `Tenggat ${date}`)}
        </AssignmentInfoChip>
      )}
    </div>
  );
}

const AssignmentInfoChip = ({
  icon,
  isLoud = false,
  children,
}: {
  icon: IconSource;
  isLoud?: boolean;
  children: string;
}) => (
  <span className={isLoud ? styles.loudFact : styles.fact}>
    <Icon of={icon} size={18} />
    {children}
  </span>
);
