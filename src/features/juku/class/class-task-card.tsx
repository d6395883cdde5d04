/*
 * Draws one task of a class as a card that opens the task when tapped. The card works out two
 * things, whether the task is overdue and whether it is settled for this learner, and these choose
 * its look, its edge and which pieces of the submission appear. Without a submission of one's own
 * it shows the completion summary of the whole class instead. TaskFacts gets the overdue answer
 * handed down, so the edge and the due date cannot disagree.
 */
import { memo } from 'react';

import { useServerNow } from '../../../core/account/server-now';
import { Card } from '../../../core/design/components/card';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { shortDate } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import {
  assignmentTargetText,
  isAssignmentOverdue,
  isSettled,
  isSubmissionDone,
  type Assignment,
} from '../data/assignment';
import { Hanamaru } from '../pieces/hanamaru';
import {
  AssignmentCompletionSummary,
  AssignmentTargetProgress,
  SubmissionStateChip,
  TargetReached,
} from '../pieces/submission';

import styles from './class.module.css';

/** One task. What is finished sinks into the page, and has its flower. */
export const ClassTaskCard = memo(function ClassTaskCard({
  classId,
  task,
}: {
  classId: string;
  task: Assignment;
}) {
  const router = useRouter();
  // Without a submission the counts decide: past the due time, 11 of 12 students done is still
  // overdue, 12 of 12 is not.
  const isOverdue = isAssignmentOverdue(task, useServerNow());
  const { mySubmission } = task;
  // The word of the Sensei is enough here. A submission still in progress but marked done by hand
  // gets the quiet card and the flower, yet not TargetReached, which asks for a completed state.
  const isDone = mySubmission !== null && isSettled(mySubmission);
  return (
    <Card
      look={isDone ? 'quiet' : 'plain'}
      edge={isOverdue ? 'danger' : undefined}
      onTap={() => router.go(to('/juku/:classId/assignments/:aid', { classId, aid: task.id }))}
    >
      <span className={styles.row}>
        <span className={styles.task}>
          <span className={styles.about}>
            <span className={styles.title}>{task.title}</span>
            {mySubmission && !isDone && <SubmissionStateChip submission={mySubmission} />}
          </span>
          <TaskFacts task={task} isOverdue={isOverdue} />
          {mySubmission && isDone && (
            <span className={styles.finished}>
              <SubmissionStateChip submission={mySubmission} />
              {isSubmissionDone(mySubmission) && <TargetReached />}
            </span>
          )}
          {mySubmission && !isDone && <AssignmentTargetProgress submission={mySubmission} />}
          {!mySubmission && <AssignmentCompletionSummary assignment={task} />}
        </span>
        {isDone && <Hanamaru />}
      </span>
    </Card>
  );
});

function TaskFacts({ task, isOverdue }: { task: Assignment; isOverdue: boolean }) {
  const t = useText();
  const locale = useUiLocale();
  const target = assignmentTargetText(task, locale);
  // This is false without a due time, which the tests below treat like an empty text.
  const date = task.dueAt !== null && shortDate(task.dueAt, locale);
  // One of the two is enough to draw the line; with a date alone the span for the target stays,
  // but empty.
  if (!target && !date) return null;
  return (
    <span className={styles.facts}>
      <span>{target}</span>
      {date && (
        <span className={isOverdue ? styles.overdue : undefined}>
          {t(`Due ${date}`, `Tenggat ${date}`)}
        </span>
      )}
    </span>
  );
}
