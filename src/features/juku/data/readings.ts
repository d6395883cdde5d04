/*
 * Declares what the app reads about classes, as one provider for the learner's overview and
 * families keyed by class, by class and assignment, by class and student, or by join code. Each
 * reading pairs a path with a reader for the answer. The helpers at the end build most of them:
 * `fresh` makes the path from its parts, `items` reads a list and `whole` refuses an answer whose
 * reader gives null.
 */
import { family, provider } from '../../../core/account/provider';
import { reading, type ReadingOf } from '../../../core/data/reading';
import type { DataReader } from '../../../core/network/envelope';
import { readJsonListOf, type Rule } from '../../../core/records/json/readers';
import { FormatError } from '../../../core/records/json/required';
import { readAssignment, readAssignmentThread } from './assignment';
import { classPath } from './class-path';
import { readClassAnnouncement, readClassDetail, readClassLeaderboard } from './classroom';
import { readJoinPreview } from './joining';
import { readJukuOverview } from './overview';
import { readClassJoinRequest, readRosterProgress, readStudentDashboard } from './students';

// What the server tells of classes. Each part is read by itself: one that fails leaves the others alone.

export const jukuEntryProvider = provider(
  'jukuEntryProvider',
  reading(() => ({ path: '/api/juku/overview', read: readJukuOverview, isFresh: true })),
  { auto: true },
);

export const classControllerProvider = family(
  'classControllerProvider',
  reading((_, classId: string) => fresh(whole(readClassDetail), classId)),
);

export const classAssignmentsProvider = family(
  'classAssignmentsProvider',
  reading((_, classId: string) => fresh(items(readAssignment), classId, 'assignments')),
);

export const classAnnouncementsProvider = family(
  'classAnnouncementsProvider',
  reading((_, classId: string) => fresh(items(readClassAnnouncement), classId, 'announcements')),
);

export const classLeaderboardProvider = family(
  'classLeaderboardProvider',
  reading((_, classId: string) => fresh(readClassLeaderboard, classId, 'leaderboard')),
);

/**
 * Takes both ids in one object, since a family has a single argument; they become the path parts
 * `classId`, 'assignments', `assignmentId`.
 */
export const assignmentThreadControllerProvider = family(
  'assignmentThreadControllerProvider',
  reading((_, { classId, assignmentId }: { classId: string; assignmentId: string }) =>
    fresh(whole(readAssignmentThread), classId, 'assignments', assignmentId),
  ),
);

export const joinRequestsProvider = family(
  'joinRequestsProvider',
  reading((_, classId: string) => fresh(items(readClassJoinRequest), classId, 'join-requests')),
);

export const rosterControllerProvider = family(
  'rosterControllerProvider',
  reading((_, classId: string) => fresh(readRosterProgress, classId, 'roster-progress')),
);

export const studentDashboardProvider = family(
  'studentDashboardProvider',
  reading((_, { classId, studentId }: { classId: string; studentId: string }) =>
    fresh(whole(readStudentDashboard), classId, 'students', studentId),
  ),
);

/** Null when nobody can join with this code. */
export const joinPreviewProvider = family(
  'joinPreviewProvider',
  reading((_, code: string) => ({
    path: classPath('join', code, 'preview'),
    read: readJoinPreview,
  })),
);

/**
 * Being a const below its users, this may be called only once the module has run. That holds
 * because the providers above call it inside their callbacks, not while they are declared.
 */
const fresh = <T>(read: DataReader<T>, ...place: readonly string[]): ReadingOf<T> => ({
  path: classPath(...place),
  read,
  isFresh: true,
});

/**
 * Turns the rule for one item into a reader for the list, so a provider names just the item's
 * rule.
 */
const items =
  <T>(item: Rule<T | null>): DataReader<readonly T[]> =>
  (data) =>
    readJsonListOf(data, item);

/** Without its main part, an answer is none. */
const whole =
  <T>(read: (data: unknown) => T | null): DataReader<T> =>
  (data) => {
    const value = read(data);
    // Throwing makes a null a failed reading instead of a loaded one without content. The join
    // preview skips `whole`, since null is a valid answer there.
    if (value === null) throw new FormatError('The answer lacks what it is about.');
    return value;
  };
