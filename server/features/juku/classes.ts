import type { UiLocale } from '../../../src/core/models/account';
import { streakOf } from '../../../src/core/models/streak';
import { both } from '../../../src/core/text/language';
import {
  ClassMemberRole,
  ClassStatus,
  type ClassDetail,
  type ClassLeaderboard,
  type ClassLeaderboardRow,
  type ClassMember,
  type Classroom as ClassSummary,
} from '../../../src/features/juku/data/classroom';
import { ClassJoinPolicy } from '../../../src/features/juku/data/joining';
import type { JukuClassEntry, JukuOverview } from '../../../src/features/juku/data/overview';
import { signedIn } from '../../shared/learners';
import { bodyOf, localeOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import type { Learner, World } from '../../shared/world';
import { doOnce } from '../../study/do-once';
import { Progress, today } from '../../study/progress';
import { forMembers, refuseFor } from './access';
import { applicationOf, isVerified } from './applications';
import {
  allClasses,
  askingFor,
  awaitsFeedback,
  countStudents,
  isSeenIn,
  schoolingOf,
  membersOf,
  openClass,
  roleIn,
  studentsOf,
  type Classroom,
} from './classroom';
import { release } from './leaving';
import { countOpen } from './tasks';

const week = 7 * 86_400_000;

type OverviewReply = Told<JukuOverview, 'me'>;
type EntryReply = Told<JukuClassEntry, 'summary'>;
type ClassReply = Told<ClassDetail, keyof ClassSummary>;

export function classes(routes: Routes): void {
  routes.get(
    '/api/juku/overview',
    signedIn((context, learner) =>
      ok<OverviewReply>(context, overviewOf(context.get('world'), learner)),
    ),
  );
  routes.post(
    '/api/classroom/',
    signedIn(async (context, learner) => {
      if (!isVerified(learner)) return refuseFor(context, 'notVerifiedGuru');
      const given = await bodyOf(context);
      const name = textOf(given.name).trim();
      const description = textOf(given.description).trim() || null;
      const joinPolicy = ClassJoinPolicy.fromWire(given.joinPolicy);
      const isComplete = name.length >= 2 && joinPolicy !== 'unknown';
      if (!isComplete || name.length > 80 || (description ?? '').length > 500) {
        return refuse(context, 400, 'BAD_REQUEST');
      }
      const world = context.get('world');
      const made = doOnce(world, learner, given, () =>
        summaryOf(world, learner, openClass(world, learner, { name, description, joinPolicy })),
      );
      return ok<ClassSummary>(context, made);
    }),
  );
  routes.get(
    '/api/classroom/:classId',
    forMembers(({ context, world, learner, classroom }) => {
      const members = membersOf(world, classroom)
        .filter(({ person }) => isSeenIn(world, classroom, learner, person.id))
        .map(({ person, role }) => memberOf(person, role));
      return ok<ClassReply>(context, { ...summaryOf(world, learner, classroom), members });
    }),
  );
  routes.get(
    '/api/classroom/:classId/leaderboard',
    forMembers(({ context, world, learner, classroom }) =>
      ok<ClassLeaderboard>(context, rankingOf(world, classroom, learner, localeOf(context))),
    ),
  );
  // Whoever only asks to join is no member yet, and may still take that back.
  routes.post(
    '/api/classroom/:classId/leave',
    signedIn((context, learner) => {
      const world = context.get('world');
      const isMeant = ({ id }: Classroom) => id === context.req.param('classId');
      const classroom = allClasses(world).find(isMeant);
      const role = classroom && roleIn(classroom, learner);
      if (!classroom || (!role && !classroom.requests.includes(learner.id))) {
        return refuseFor(context, 'notAMember');
      }
      if (role === 'owner') return refuseFor(context, 'lastOwner');
      release(world, classroom, learner);
      return ok(context);
    }),
  );
}

export const memberOf = (
  { id, displayName, username }: Learner,
  role: ClassMemberRole,
): Told<ClassMember> => ({
  userId: id,
  displayName,
  username,
  role: ClassMemberRole.wire[role],
});

function overviewOf(world: World, learner: Learner): OverviewReply {
  const { attended, requested, taught } = schoolingOf(world, learner);
  const summary = (one: Classroom) => summaryOf(world, learner, one);
  const me: Told<JukuOverview> = {
    verifiedGuru: isVerified(learner),
    application: applicationOf(learner),
  };
  const asStudent: EntryReply | null = attended && {
    summary: summary(attended),
    pendingAssignments: countOpen(attended, learner),
  };
  const asSensei = taught.map((one): EntryReply => ({
    summary: summary(one),
    openSubmissions: countWaiting(world, one),
  }));
  return {
    me,
    asStudent,
    asSensei,
    pendingRequest: requested ? { classroomId: requested.id, name: requested.name } : null,
  };
}

/** Those who ask to join, and finished work about which the Sensei has said nothing yet. */
const countWaiting = (world: World, classroom: Classroom): number => {
  if (classroom.status !== 'active') return 0;
  const students = studentsOf(world, classroom);
  const work = classroom.tasks.flatMap((task) =>
    students.filter((student) => awaitsFeedback(classroom, task, student)),
  );
  return askingFor(world, classroom).length + work.length;
};

function summaryOf(world: World, learner: Learner, classroom: Classroom): Told<ClassSummary> {
  const { id, name, code, joinPolicy, status, leaderboardEnabled } = classroom;
  const role = roleIn(classroom, learner);
  const students = studentsOf(world, classroom);
  return {
    id,
    name,
    code: joinPolicy === 'inviteOnly' ? null : code,
    status: ClassStatus.wire[status],
    studentCount: countStudents(world, classroom, learner),
    leaderboardEnabled,
    myRole: role && ClassMemberRole.wire[role],
    ...livelinessOf(students.map((student) => new Progress(world, student))),
  };
}

/** Full energy: all have learned on each day of the week. The streak: half of them did, day by day. */
function livelinessOf(all: readonly Progress[]): Told<ClassSummary> {
  const dates = all.flatMap((progress) => progress.dates);
  const recent = dates.filter((date) => date > today() - week);
  const counts = new Map<number, number>();
  for (const date of dates) {
    counts.set(date, (counts.get(date) ?? 0) + 1);
  }
  const shared = Array.from(counts).filter(([, count]) => 2 * count >= all.length);
  return {
    energy: all.length === 0 ? 0 : Math.round((100 * recent.length) / (7 * all.length)),
    streakDays: streakOf(
      shared.map(([date]) => date),
      today(),
    ).current,
  };
}

const anotherStudent = both('Another student', 'Murid lain');

/** Without those who are banned, or want to be on no leaderboard. Whom the reader must not see keeps their place there. */
function rankingOf(
  world: World,
  classroom: Classroom,
  reader: Learner,
  locale: UiLocale,
): Told<ClassLeaderboard> {
  if (!classroom.leaderboardEnabled) return { enabled: false };
  const rows = studentsOf(world, classroom)
    .filter(({ block, settings }) => !block && settings.leaderboardVisible !== false)
    .map((student) => ({
      userId: student.id,
      displayName: isSeenIn(world, classroom, reader, student.id)
        ? student.displayName
        : anotherStudent[locale],
      value: new Progress(world, student).week.xpEarned,
    }))
    .filter(({ value }) => value > 0)
    .sort((a, b) => b.value - a.value);
  const rankOf = (value: number) => 1 + rows.findIndex((row) => row.value === value);
  return {
    enabled: true,
    metric: 'weekly_xp',
    rows: rows.map((row): Told<ClassLeaderboardRow, 'userId'> => ({
      ...row,
      rank: rankOf(row.value),
    })),
  };
}
