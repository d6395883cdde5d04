/*
 * Checks how forgiving the readers of class data are, and the rules for late tasks and refusals.
 * The table feeds small pieces of JSON to one reader after another, each row showing one default,
 * one refusal or one dropped entry. The other tests build a single value and change one field at a
 * time with `copy`, so that each expectation rests on that change.
 */
import { expect, test } from 'vitest';

import { ApiFailure } from '../../../core/network/failure';
import {
  assignmentTargetText,
  isAssignmentOverdue,
  readAssignment,
  readAssignmentComment,
  readAssignmentSubmission,
} from './assignment';
import {
  readClassAnnouncement,
  readClassDetail,
  readClassLeaderboard,
  readClassroom,
} from './classroom';
import { readJukuOverview } from './overview';
import { classroomErrorCodeOf } from './refusal';
import { readRosterProgress, readStudentDashboard } from './students';

/**
 * The least that is still read as a class; rows spread it and add the one field they are about.
 */
const classroom = { id: 'c1', name: 'Saturday Circle' };

// A row holds a reader, its JSON and what must come out. Only the fields named there are compared,
// so a row says nothing of the others. Note the numbers: 12.9 is cut to 12, while the text '12' is
// no number at all and gives null. An invisible direction mark before a name is removed.
test.each([
  [readClassroom, { id: 'c1', name: '   ' }, null],
  [readClassroom, classroom, { code: '', leaderboardEnabled: true, myRole: null }],
  [readClassroom, { ...classroom, leaderboardEnabled: false }, { leaderboardEnabled: false }],
  [readClassroom, { ...classroom, leaderboardEnabled: 'false' }, { leaderboardEnabled: true }],
  [readClassroom, { ...classroom, myRole: 'CO_TEACHER' }, { myRole: 'coTeacher' }],
  [readClassroom, { ...classroom, myRole: 'co_teacher' }, { myRole: 'unknown' }],
  [readClassroom, { ...classroom, myRole: 'HEAD' }, { myRole: 'unknown' }],
  [readClassDetail, { ...classroom, members: [{ userId: 'a' }] }, { classroom, members: [] }],
  [readAssignment, { id: 'a', title: 't', targetThreshold: 12.9 }, { targetThreshold: 12 }],
  [readAssignment, { id: 'a', title: 't', targetThreshold: '12' }, { targetThreshold: null }],
  [readAssignmentSubmission, { value: 3 }, { state: 'unknown', progressValue: 3 }],
  [readAssignmentSubmission, { value: 3, progressValue: 5 }, { progressValue: 5 }],
  [readClassAnnouncement, { id: 'n', body: 'Hi' }, null],
  [
    readAssignmentComment,
    { id: 'c', displayName: '\u202eBudi', body: 'Hi', createdAt: '2026-12-23T19:00:00Z' },
    { displayName: 'Budi' },
  ],
  [readClassLeaderboard, { enabled: true }, { enabled: true, rows: [] }],
  [readClassLeaderboard, { enabled: true, metric: 'weekly_xp' }, { metric: 'weeklyXp' }],
  [readClassLeaderboard, { rows: [{ userId: 'a' }] }, { enabled: false, rows: [] }],
  [readJukuOverview, null, { verifiedGuru: false, asStudent: null, teachesAny: false }],
  [readJukuOverview, { me: { verifiedGuru: true }, asSensei: [] }, { verifiedGuru: true }],
  [readJukuOverview, { me: { application: { status: 'PENDING' } } }, { application: null }],
  [
    readRosterProgress,
    {
      assignments: [{ id: 'a', title: 't' }, { id: 'b' }],
      rows: [
        {
          member: { userId: 'u', displayName: 'Budi' },
          cells: [{ assignmentId: 'a', state: 'COMPLETED' }, { state: 'COMPLETED' }],
        },
      ],
    },
    { assignmentColumns: 1, rows: [{ cells: [{ submission: { state: 'completed' } }] }] },
  ],
  [
    readStudentDashboard,
    { member: { userId: 'u', displayName: 'Budi' }, headline: { xp: 7 }, srs: { retention7: 0.8 } },
    { xp: 7, srsDue: 0, retention7: 0.8, weakWords: [] },
  ],
])('%#: reads what it can of %2$j', (read, json, expected) => {
  // The readers in the table return different types, so they are cast to one plain signature that
  // can be called for each row.
  const value = (read as (json: unknown) => unknown)(json);
  // Null has to be compared on its own, because toMatchObject expects an object.
  if (expected === null) expect(value).toBeNull();
  else expect(value).toMatchObject(expected);
});

test('a task says what it asks for, and when it is late', () => {
  // Months count from zero, so 11 is December. Noon in UTC is 19:00 at +07:00, which makes `now`
  // the very moment the task is due.
  const now = Date.UTC(2026, 11, 23, 12);
  // The reader gives null without an id or a title; both are here, so the assertion at the end
  // holds.
  const task = readAssignment({
    id: 'a',
    title: 'Words',
    targetKind: 'SRS_WORDS_MASTERED',
    targetThreshold: 20,
    dueAt: '2026-12-23T19:00:00+07:00',
    mySubmission: { state: 'IN_PROGRESS' },
  })!;
  expect(assignmentTargetText(task, 'en')).toBe('20 words mastered');
  expect(assignmentTargetText(task, 'id')).toBe('20 kata dikuasai');
  // A kind without a known unit leaves the bare number, and without a threshold there is nothing
  // to reach and the text is empty.
  expect(assignmentTargetText(task.copy({ targetKind: 'unknown' }), 'en')).toBe('20');
  expect(assignmentTargetText(task.copy({ targetThreshold: null }), 'en')).toBe('');
  // The due moment itself already counts as late, and one millisecond earlier does not. Changing
  // `<=` to `<` in isAssignmentOverdue would fail here.
  expect(isAssignmentOverdue(task, now)).toBe(true);
  expect(isAssignmentOverdue(task, now - 1)).toBe(false);
  // Finished late is still finished, so the task is no longer overdue.
  const late = task.mySubmission!.copy({ state: 'completedLate' });
  expect(isAssignmentOverdue(task.copy({ mySubmission: late }), now)).toBe(false);
  // Without a submission the counts take over: 11 of 12 leaves the task overdue, 12 of 12 settles
  // it.
  const forSensei = task.copy({ mySubmission: null, completedCount: 11, totalCount: 12 });
  expect(isAssignmentOverdue(forSensei, now)).toBe(true);
  expect(isAssignmentOverdue(forSensei.copy({ completedCount: 12 }), now)).toBe(false);
});

test('a refusal tells its reason only where it can have one', () => {
  // The same code is sent with two kinds of failure to show that the kind matters: a conflict
  // tells its reason, a bad request does not. Being offline brings no code at all and must also
  // end as unknown.
  const code = 'ALREADY_ENROLLED';
  expect(classroomErrorCodeOf(ApiFailure.conflict({ code }))).toBe('alreadyEnrolled');
  expect(classroomErrorCodeOf(ApiFailure.badRequest({ code }))).toBe('unknown');
  expect(classroomErrorCodeOf(ApiFailure.network({ kind: 'offline' }))).toBe('unknown');
});
