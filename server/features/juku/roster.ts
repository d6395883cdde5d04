import { both } from '../../../src/core/text/language';
import type { Assignment, AssignmentSubmission } from '../../../src/features/juku/data/assignment';
import { praiseStickers } from '../../../src/features/juku/data/praise-stickers';
import type {
  RosterProgress,
  RosterRow,
  StudentDashboard,
  StudentLevelStat,
  StudentSubmission,
  StudentWeakWord,
} from '../../../src/features/juku/data/students';
import { WordAnswers } from '../../practice/weak-words';
import { bodyOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import type { Learner, World } from '../../shared/world';
import { CardDesk } from '../../study/card-desk';
import { cardsOf, isDue, isNew } from '../../study/cards';
import { statsOf } from '../../study/collection-lists';
import { doOnce } from '../../study/do-once';
import { Progress, today } from '../../study/progress';
import { Study } from '../../study/study';
import { retentionSince } from '../flashcards/review-stats';
import { forStaff, refuseFor, whileOpen, type Visit } from './access';
import { memberOf } from './classes';
import { dueFor, isSettled, roleIn, studentsOf, workOn, type Classroom } from './classroom';
import { release } from './leaving';
import { endNewsOfTask, tellFeedback, tellRemoved } from './news';
import { Reached } from './reached';
import { contentOfTask, submissionOf, withTask } from './tasks';

const day = 86_400_000;
const mostWeakWords = 12;
const longestFeedback = 4000;

/** What those who teach see of their students, and what they say to them. */
export function roster(routes: Routes): void {
  routes.get(
    '/api/classroom/:classId/roster-progress',
    forStaff(async ({ context, world, classroom }) => {
      const students = studentsOf(world, classroom);
      const rows = await Promise.all(students.map((one) => rowOf(world, classroom, one)));
      const assignments = classroom.tasks.map(({ id, title }): Told<Assignment> => ({ id, title }));
      return ok<Told<RosterProgress, 'assignments'>>(context, { assignments, rows });
    }),
  );
  routes.get(
    '/api/classroom/:classId/students/:userId',
    forStaff(async ({ context, world, classroom }) => {
      const student = studentIn(world, classroom, context.req.param('userId'));
      if (!student) return refuseFor(context, 'studentNotVisible');
      return ok<DashboardReply>(context, await dashboardOf(world, classroom, student));
    }),
  );
  routes.post(
    '/api/classroom/:classId/members/:userId/remove',
    forStaff(({ context, world, classroom }) => {
      const person = world.learnerById(context.req.param('userId') ?? '');
      const role = person && roleIn(classroom, person);
      if (!role) return refuseFor(context, 'notAMember');
      if (role !== 'student') return refuseFor(context, 'insufficientRole');
      release(world, classroom, person);
      classroom.removed = [...(classroom.removed ?? []), person.id];
      tellRemoved(world, classroom, person);
      return ok(context);
    }),
  );
  routes.post(
    '/api/classroom/:classId/assignments/:taskId/feedback',
    forStaff(whileOpen(withTask(giveFeedback))),
  );
}

const studentIn = (world: World, classroom: Classroom, id: unknown): Learner | undefined =>
  studentsOf(world, classroom).find((student) => student.id === id);

async function giveFeedback(
  { context, world, learner, classroom }: Visit,
  task: Parameters<typeof workOn>[0],
): Promise<Response> {
  const given = await bodyOf(context);
  const { studentId, comment, praiseKey, markDone } = given;
  const student = studentIn(world, classroom, studentId);
  if (!student) return refuseFor(context, 'studentNotVisible');
  if (textOf(comment).length > longestFeedback) return refuse(context, 400, 'BAD_REQUEST');
  doOnce(world, learner, given, () => {
    const work = workOn(task, student);
    const written = typeof comment === 'string' ? comment.trim() || null : work.feedback;
    const isNew = written !== work.feedback;
    const praise = praiseStickers.find(({ id }) => id === praiseKey)?.label;
    const isDone = markDone === true && !isSettled(task, student);
    const words = isNew ? same(written) : null;
    const said = praise ?? words ?? (isDone ? markedDone : null);
    const before = isNew ? same(work.feedback) : null;
    tellFeedback(world, classroom, task, student, { said, before });
    work.feedback = written;
    if (praise) work.isPraised = true;
    if (markDone === true) {
      work.isMarkedDone = true;
      endNewsOfTask(world, classroom, task, student);
    }
    return null;
  });
  return ok(context);
}

const same = (text: string | null) => (text === null ? null : both(text, text));
const markedDone = both('Marked done', 'Ditandai selesai');

async function rowOf(
  world: World,
  classroom: Classroom,
  student: Learner,
): Promise<Told<RosterRow>> {
  const { tasks } = classroom;
  const reached = new Reached(world, student);
  const cells = await Promise.all(
    tasks.map(async (task): Promise<Told<AssignmentSubmission, 'assignmentId'>> => ({
      assignmentId: task.id,
      ...(await submissionOf(classroom, task, student, reached)),
    })),
  );
  return {
    member: memberOf(student, 'student'),
    srsDue: countDue(new Study(world, student)),
    cells,
    needsAttention: needsAttention(world, classroom, student),
  };
}

/** New cards wait for nobody. */
function countDue(study: Study): number {
  const now = new Date().toISOString();
  return cardsOf(study).filter((card) => !isNew(card) && isDue(card, now)).length;
}

/** Who has not learned for a week, or missed the end of a task. */
function needsAttention(world: World, classroom: Classroom, student: Learner): boolean {
  if (classroom.status !== 'active') return false;
  const { dates } = new Progress(world, student);
  // Who has just begun has not stayed away.
  const lastDate = dates.length > 0 ? Math.max(...dates) : Date.parse(student.createdAt);
  const now = new Date().toISOString();
  const isMissed = (task: Classroom['tasks'][number]) => {
    const dueAt = dueFor(classroom, task, student);
    return dueAt !== null && dueAt <= now && !isSettled(task, student);
  };
  return lastDate <= today() - 7 * day || classroom.tasks.some(isMissed);
}

type DashboardReply = Told<StudentDashboard, 'headline' | 'srs'>;

async function dashboardOf(
  world: World,
  classroom: Classroom,
  student: Learner,
): Promise<DashboardReply> {
  const study = new Study(world, student);
  const reached = new Reached(world, student);
  const { xp, streak } = study.progress;
  const { totals, byLevel } = await statsOf(new CardDesk(world, student));
  const weakWords = await new WordAnswers(world, student, study).weakWords();
  const retention = retentionSince(study, Date.now() - 7 * day);
  const levelStats = byLevel
    .filter(({ level, collected }) => level === 'N5' || collected > 0)
    .map(async ({ level, total }): Promise<Told<StudentLevelStat>> => ({
      level,
      mastered: (await reached.extent('srsWordsMastered', level)).done.length,
      total,
    }));
  const submissions = classroom.tasks.map(async (task): Promise<Told<StudentSubmission>> => ({
    assignment: contentOfTask(task),
    submission: await submissionOf(classroom, task, student, reached),
  }));
  return {
    member: memberOf(student, 'student'),
    headline: { xp, streak: streak.current } satisfies Told<StudentDashboard>,
    levelStats: await Promise.all(levelStats),
    srs: {
      due: countDue(study),
      mastered: totals.mastered,
      retention7: retention === null ? null : retention / 100,
    } satisfies Told<StudentDashboard, 'due' | 'mastered'>,
    weakWords: weakWords
      .slice(0, mostWeakWords)
      .map(({ writing }): Told<StudentWeakWord> => ({ expression: writing })),
    submissions: await Promise.all(submissions),
  };
}
