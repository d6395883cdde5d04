/*
 * Turns what the server says about classes, their members, announcements and rankings into
 * records. Each reader takes unknown JSON and is strict about a few fields: without them it gives
 * null, and a list drops that entry while the rest stands. Other fields fall back to a default,
 * and a word that an enumeration does not know becomes `unknown`. The readers build on each other,
 * from a single row or member up to the whole detail or leaderboard.
 */
import { personNameOrNull } from '../../../core/models/person-name';
import { enumeration } from '../../../core/records/enumeration';
import {
  droppingReader,
  ifPresent,
  listOf,
  needed,
  or,
  readJsonListOf,
  type Rule,
} from '../../../core/records/json/readers';
import {
  dateOrNull,
  filledOrNull,
  isTrue,
  mapOrEmpty,
  readJsonDoubleOrZero,
  readJsonIntOrZero,
  stringOrNull,
  textOrNull,
} from '../../../core/records/json/values';
import {
  flag,
  int,
  list,
  optional,
  real,
  text,
  time,
  type OneOf,
} from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { carrying } from './carrying';

/**
 * The words must match exactly: 'CO_TEACHER' is read as coTeacher, while 'co_teacher' and 'HEAD'
 * become unknown.
 */
export const ClassMemberRole = enumeration('ClassMemberRole', {
  owner: 'OWNER',
  coTeacher: 'CO_TEACHER',
  assistant: 'ASSISTANT',
  student: 'STUDENT',
  unknown: '',
});
export type ClassMemberRole = OneOf<typeof ClassMemberRole>;

export const ClassStatus = enumeration('ClassStatus', {
  active: 'ACTIVE',
  archived: 'ARCHIVED',
  suspended: 'SUSPENDED',
  unknown: '',
});
export type ClassStatus = OneOf<typeof ClassStatus>;

export const LeaderboardMetric = enumeration('LeaderboardMetric', {
  weeklyXp: 'weekly_xp',
  weeklyReviews: 'weekly_reviews',
  weeklyLessons: 'weekly_lessons',
  unknown: '',
});
export type LeaderboardMetric = OneOf<typeof LeaderboardMetric>;

export class Classroom extends record('Classroom', {
  id: text,
  name: text,
  /** What learners type to join; empty where they come by invitation only. */
  code: text,
  status: ClassStatus,
  studentCount: int,
  /** A percentage, also above 100. */
  energy: real,
  streakDays: int,
  leaderboardEnabled: flag,
  myRole: optional(ClassMemberRole),
}) {}

/**
 * A class needs an id and a name that is more than blanks; a name of three spaces gives null for
 * the whole class.
 */
export const readClassroom = droppingReader(Classroom, {
  id: needed(stringOrNull),
  name: needed(filledOrNull),
  code: or(textOrNull, ''),
  status: ClassStatus.fromWire,
  studentCount: readJsonIntOrZero,
  energy: readJsonDoubleOrZero,
  streakDays: readJsonIntOrZero,
  // Only a real false turns it off. A missing value, or the text 'false', leaves the ranking on.
  leaderboardEnabled: (enabled) => enabled !== false,
  myRole: ifPresent(ClassMemberRole.fromWire),
});

/**
 * Staff begins at 1. Unknown lies below student, so a role this code does not know gets no rights
 * to teach: 'HEAD' is read as unknown, ranks -1 and is not staff.
 */
const ranks: Readonly<Record<ClassMemberRole, number>> = {
  owner: 3,
  coTeacher: 2,
  assistant: 1,
  student: 0,
  unknown: -1,
};
const classRoleRank = (role: ClassMemberRole): number => ranks[role];

/** Those who help to teach see the class as its Sensei does. */
export const isClassStaff = (role: ClassMemberRole | null): boolean =>
  role !== null && classRoleRank(role) >= 1;

export class ClassMember extends record('ClassMember', {
  userId: text,
  displayName: text,
  username: optional(text),
  avatarUrl: optional(text),
  role: ClassMemberRole,
}) {}

export const readClassMember = droppingReader(ClassMember, {
  userId: needed(stringOrNull),
  displayName: needed(personNameOrNull),
  username: stringOrNull,
  avatarUrl: stringOrNull,
  role: ClassMemberRole.fromWire,
});

export class ClassDetail extends record('ClassDetail', {
  classroom: Classroom,
  members: list(ClassMember),
}) {}

/**
 * The fields of the class lie beside `members` in the same object, not under a key of their own.
 * The rule therefore ignores the value it is given and reads the whole JSON again as a class.
 */
const classItself: Rule<Classroom | null> = (_, _key, json) => readClassroom(json);

/**
 * Without a readable class there is no detail, but a member without a name costs only that member.
 */
export const readClassDetail = droppingReader(ClassDetail, {
  classroom: needed(classItself),
  members: listOf(readClassMember),
});

export class ClassAnnouncement extends record('ClassAnnouncement', {
  id: text,
  authorName: text,
  body: text,
  pinned: flag,
  createdAt: time,
}) {}

/**
 * The time is required too: an id and a body alone give null.
 */
export const readClassAnnouncement = droppingReader(ClassAnnouncement, {
  id: needed(textOrNull),
  authorName: or(personNameOrNull, ''),
  body: needed(textOrNull),
  pinned: isTrue,
  createdAt: needed(dateOrNull),
});

export class ClassLeaderboardRow extends record('ClassLeaderboardRow', {
  displayName: text,
  /** Of the last seven days. */
  value: int,
  rank: int,
}) {}

/**
 * A row without a user id is refused, although the id is not kept. That is why the ranking cannot
 * tell its rows apart by person.
 */
const readClassLeaderboardRow = carrying(
  ['userId'],
  droppingReader(ClassLeaderboardRow, {
    displayName: or(personNameOrNull, ''),
    value: readJsonIntOrZero,
    rank: readJsonIntOrZero,
  }),
);

export class ClassLeaderboard extends record('ClassLeaderboard', {
  enabled: flag,
  metric: optional(LeaderboardMetric),
  rows: list(ClassLeaderboardRow),
}) {}

/**
 * One shared value stands for every ranking that is off.
 */
const disabledLeaderboard = new ClassLeaderboard({ enabled: false, rows: [] });

/**
 * Unlike the other readers this one does not give null. Here `enabled` must be a real true, the
 * reverse of `leaderboardEnabled` on the class, and rows sent without it are thrown away.
 */
export function readClassLeaderboard(value: unknown): ClassLeaderboard {
  const { enabled, metric, rows } = mapOrEmpty(value);
  if (!isTrue(enabled)) return disabledLeaderboard;
  return new ClassLeaderboard({
    enabled: true,
    metric: LeaderboardMetric.fromWire(metric),
    rows: readJsonListOf(rows, readClassLeaderboardRow),
  });
}
