import type { UiLocale } from '../../../core/models/account';
import { personNameOrNull } from '../../../core/models/person-name';
import { enumeration } from '../../../core/records/enumeration';
import { droppingReader, ifPresent, listOf, needed, or } from '../../../core/records/json/readers';
import {
  dateOrNull,
  filledOrNull,
  isTrue,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
  textOrNull,
} from '../../../core/records/json/values';
import { flag, int, list, optional, text, time, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import type { Time } from '../../../core/records/time';
import { AssignmentTargetKind, targetKinds } from './target-kinds';

export const SubmissionState = enumeration('SubmissionState', {
  notStarted: 'NOT_STARTED',
  inProgress: 'IN_PROGRESS',
  completed: 'COMPLETED',
  completedLate: 'COMPLETED_LATE',
  unknown: '',
});
export type SubmissionState = OneOf<typeof SubmissionState>;

/** How far one student is with one task. */
export class AssignmentSubmission extends record('AssignmentSubmission', {
  state: SubmissionState,
  progressValue: int,
  progressTarget: int,
  teacherFeedback: optional(text),
  /** The Sensei has said so, whatever the application counts. */
  manualDone: flag,
  /** The Sensei has said nothing yet about finished work. */
  awaitsFeedback: flag,
}) {}

export const readAssignmentSubmission = droppingReader(AssignmentSubmission, {
  state: SubmissionState.fromWire,
  progressValue: (given, _key, { value }) => readJsonIntOrZero(given ?? value),
  progressTarget: (given, _key, { target }) => readJsonIntOrZero(given ?? target),
  teacherFeedback: stringOrNull,
  manualDone: isTrue,
  awaitsFeedback: isTrue,
});

export const isSubmissionDone = ({ state }: Pick<AssignmentSubmission, 'state'>): boolean =>
  state === 'completed' || state === 'completedLate';

/** Nothing is left to do: the word of the Sensei is enough. */
export const isSettled = (submission: AssignmentSubmission): boolean =>
  submission.manualDone || isSubmissionDone(submission);

export class Assignment extends record('Assignment', {
  id: text,
  title: text,
  instructions: optional(text),
  targetKind: optional(AssignmentTargetKind),
  targetThreshold: optional(int),
  /** Such as "N5". */
  targetLevel: optional(text),
  dueAt: optional(time),
  /** Only for the student who asks. */
  mySubmission: optional(AssignmentSubmission),
  /** How many of how many students are done: only for the Sensei. */
  completedCount: optional(int),
  totalCount: optional(int),
}) {}

export const readAssignment = droppingReader(Assignment, {
  id: needed(stringOrNull),
  title: needed(filledOrNull),
  instructions: stringOrNull,
  targetKind: ifPresent(AssignmentTargetKind.fromWire),
  targetThreshold: readJsonInt,
  targetLevel: stringOrNull,
  dueAt: dateOrNull,
  mySubmission: readAssignmentSubmission,
  completedCount: readJsonInt,
  totalCount: readJsonInt,
});

export class AssignmentComment extends record('AssignmentComment', {
  id: text,
  displayName: text,
  body: text,
  createdAt: time,
}) {}

export const readAssignmentComment = droppingReader(AssignmentComment, {
  id: needed(textOrNull),
  displayName: or(personNameOrNull, ''),
  body: needed(textOrNull),
  createdAt: needed(dateOrNull),
});

export class AssignmentThread extends record('AssignmentThread', {
  assignment: Assignment,
  comments: list(AssignmentComment),
}) {}

export const readAssignmentThread = droppingReader(AssignmentThread, {
  assignment: needed(readAssignment),
  comments: listOf(readAssignmentComment),
});

/** What is done is never overdue, even when it was late; for the Sensei, once all students are done. */
export function isAssignmentOverdue(task: Assignment, now: Time): boolean {
  const { dueAt, mySubmission, completedCount, totalCount } = task;
  const isDone = mySubmission
    ? isSettled(mySubmission)
    : completedCount !== null && completedCount === totalCount;
  return dueAt !== null && !isDone && dueAt <= now;
}

/** As in "20 words mastered"; empty where there is nothing to reach. */
export function assignmentTargetText(
  { targetKind, targetThreshold }: Assignment,
  language: UiLocale,
): string {
  if (targetKind === null || targetThreshold === null) return '';
  const target = targetKinds.get(targetKind);
  return target
    ? `${targetThreshold} ${target.unit(targetThreshold)[language]}`
    : `${targetThreshold}`;
}
