/*
 * Reads what a Sensei sees of the students: requests to join, the roster with its progress, and
 * the dashboard of one student. Small readers build up into larger ones, cells into rows into the
 * roster, and level stats, weak words and submissions into the dashboard. What identifies an entry
 * is marked as needed, while many counts fall back to zero. `readings.ts` takes the three exported
 * readers from here.
 */
import { personNameOrNull } from '../../../core/models/person-name';
import {
  droppingReader,
  from,
  lenientReader,
  listOf,
  needed,
} from '../../../core/records/json/readers';
import {
  isTrue,
  mapOrEmpty,
  readJsonDouble,
  readJsonIntOrZero,
  stringOrNull,
  textOrNull,
} from '../../../core/records/json/values';
import { flag, int, list, optional, real, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import {
  Assignment,
  AssignmentSubmission,
  readAssignment,
  readAssignmentSubmission,
} from './assignment';
import { carrying } from './carrying';
import { ClassMember, readClassMember } from './classroom';

// What a Sensei sees of the students

export class ClassJoinRequest extends record('ClassJoinRequest', {
  userId: text,
  displayName: text,
}) {}

export const readClassJoinRequest = droppingReader(ClassJoinRequest, {
  userId: needed(textOrNull),
  // The name sits inside the nested `user` object. A request without a usable name keeps an empty
  // one, since it can still be answered by its `userId`.
  displayName: (_, _key, { user }) => personNameOrNull(mapOrEmpty(user).displayName) ?? '',
});

/** How far a student is with the task of one column. */
class RosterCell extends record('RosterCell', { submission: AssignmentSubmission }) {}

/**
 * The cell's own object is the submission, so the rule reads the whole `json` and not a key called
 * `submission`.
 */
const readRosterCell = carrying(
  ['assignmentId'],
  droppingReader(RosterCell, {
    submission: needed((_, _key, json) => readAssignmentSubmission(json)),
  }),
);

export class RosterRow extends record('RosterRow', {
  member: ClassMember,
  srsDue: int,
  cells: list(RosterCell),
  needsAttention: flag,
}) {}

const readRosterRow = droppingReader(RosterRow, {
  member: needed(readClassMember),
  srsDue: readJsonIntOrZero,
  cells: listOf(readRosterCell),
  needsAttention: isTrue,
});

export class RosterProgress extends record('RosterProgress', {
  /** How many tasks there are. */
  assignmentColumns: int,
  rows: list(RosterRow),
}) {}

/**
 * Gives a bare `true` per column, because the roster keeps the number of columns and nothing else
 * of them.
 */
const readColumn = carrying(['id', 'title'], () => true);

export const readRosterProgress = lenientReader(RosterProgress, {
  // The server sends the tasks as a list under `assignments`, not as a number under this field's
  // name. The list is read with the column rule and its length kept, so three readable tasks give
  // 3.
  assignmentColumns: (_, key, json) => listOf(readColumn)(json.assignments, key, json).length,
  rows: listOf(readRosterRow),
});

export class StudentLevelStat extends record('StudentLevelStat', {
  level: text,
  mastered: int,
  total: int,
}) {}

const readStudentLevelStat = droppingReader(StudentLevelStat, {
  level: needed(textOrNull),
  mastered: readJsonIntOrZero,
  total: readJsonIntOrZero,
});

/** A word that the student keeps getting wrong. */
export class StudentWeakWord extends record('StudentWeakWord', { expression: text }) {}

const readStudentWeakWord = droppingReader(StudentWeakWord, {
  expression: needed(stringOrNull),
});

export class StudentSubmission extends record('StudentSubmission', {
  assignment: Assignment,
  submission: AssignmentSubmission,
}) {}

const readStudentSubmission = droppingReader(StudentSubmission, {
  assignment: needed(readAssignment),
  submission: needed(readAssignmentSubmission),
});

export class StudentDashboard extends record('StudentDashboard', {
  member: ClassMember,
  xp: int,
  streak: int,
  levelStats: list(StudentLevelStat),
  srsDue: int,
  srsMastered: int,
  /** The share of reviews of the last seven days that were known, from 0 to 1. */
  retention7: optional(real),
  weakWords: list(StudentWeakWord),
  submissions: list(StudentSubmission),
}) {}

/**
 * Reads a value one level down: `within('srs', 'due', readJsonIntOrZero)` takes `due` out of the
 * `srs` object. `mapOrEmpty` stands between, so that looking up the key does not throw when the
 * block is missing, and the reader decides what a missing value becomes.
 */
const within = <T>(place: string, key: string, read: (value: unknown) => T) =>
  from(place, (value) => read(mapOrEmpty(value)[key]));

/**
 * The server groups the numbers into `headline` and `srs`, and the record lays them out flat.
 * `retention7` has no zero fallback, so that no figure stays distinct from a share of 0.
 */
export const readStudentDashboard = droppingReader(StudentDashboard, {
  member: needed(readClassMember),
  xp: within('headline', 'xp', readJsonIntOrZero),
  streak: within('headline', 'streak', readJsonIntOrZero),
  levelStats: listOf(readStudentLevelStat),
  srsDue: within('srs', 'due', readJsonIntOrZero),
  srsMastered: within('srs', 'mastered', readJsonIntOrZero),
  retention7: within('srs', 'retention7', readJsonDouble),
  weakWords: listOf(readStudentWeakWord),
  submissions: listOf(readStudentSubmission),
});
