import { randomUUID } from 'node:crypto';

import { intOrNull } from '../../../src/core/records/json/values';
import { isoText, parseTime } from '../../../src/core/records/time';
import {
  SubmissionState,
  type Assignment,
  type AssignmentSubmission,
} from '../../../src/features/juku/data/assignment';
import type { EvaluationReply } from '../../../src/features/juku/data/juku-repository';
import { AssignmentTargetKind, targetKinds } from '../../../src/features/juku/data/target-kinds';
import { levels } from '../../content/dictionary';
import { bodyOf, ok, refuse, textOf, type Json, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import type { Learner, World } from '../../shared/world';
import { doOnce } from '../../study/do-once';
import { forMembers, forStaff, forStudents, whileOpen, type Visit } from './access';
import {
  awaitsFeedback,
  dueFor,
  isSettled,
  schoolingOf,
  studentsOf,
  workOn,
  type Classroom,
  type Task,
} from './classroom';
import { endNewsOfTask, tellOfTask } from './news';
import { Reached } from './reached';

const mostTitle = 120;
const mostInstructions = 4000;

/** What a class has to do. */
export function tasks(routes: Routes): void {
  const path = '/api/classroom/:classId/assignments';
  routes.get(
    path,
    forMembers(async (visit) => {
      const shown = visit.classroom.tasks.map((task) => shownTo(visit, task));
      return ok<readonly Assignment[]>(visit.context, await Promise.all(shown));
    }),
  );
  routes.post(
    path,
    forStaff(
      whileOpen(async ({ context, world, learner, classroom }) => {
        const given = await bodyOf(context);
        const task = taskFrom(given);
        if (!task) return refuse(context, 400, 'BAD_REQUEST');
        const made = doOnce(world, learner, given, () => {
          classroom.tasks.unshift(task);
          tellOfTask(world, classroom, task);
          return { id: task.id };
        });
        for (const student of studentsOf(world, classroom)) await finishTasks(world, student);
        return ok<Pick<Assignment, 'id'>>(context, made);
      }),
    ),
  );
  // The tasks check themselves after everything that a student does; this only says what came of it.
  routes.post(
    `${path}/:taskId/evaluate`,
    forStudents(
      withTask(({ context, learner }, task) =>
        ok<EvaluationReply>(context, { justCompleted: workOn(task, learner).finishedAt !== null }),
      ),
    ),
  );
}

export const withTask =
  (answer: (visit: Visit, task: Task) => Response | Promise<Response>) => (visit: Visit) => {
    const { context, classroom } = visit;
    const task = classroom.tasks.find(({ id }) => id === context.req.param('taskId'));
    return task ? answer(visit, task) : refuse(context, 404, 'NOT_FOUND');
  };

function taskFrom(given: Json): Task | null {
  const title = textOf(given.title).trim();
  const instructions = textOf(given.instructions).trim();
  const targetKind = AssignmentTargetKind.fromWire(given.targetKind);
  const targetThreshold = intOrNull(given.targetThreshold) ?? 0;
  const targetLevel = levels.find((level) => level === given.targetLevel) ?? null;
  const dueAt = parseTime(textOf(given.dueAt));
  const target = targetKinds.get(targetKind);
  const isReachable = target && 1 <= targetThreshold && targetThreshold <= target.max;
  if (given.type !== 'PRACTICE_TARGET' || !target?.isOffered || !isReachable) return null;
  if (title.length < 2 || title.length > mostTitle) return null;
  if (instructions.length > mostInstructions) return null;
  return {
    id: randomUUID(),
    title,
    instructions: instructions || null,
    targetKind,
    targetThreshold,
    targetLevel,
    dueAt: dueAt === null ? null : isoText(dueAt),
    comments: [],
    work: {},
  };
}

export const contentOfTask = (task: Task): Told<Assignment> => ({
  id: task.id,
  title: task.title,
  instructions: task.instructions,
  targetKind: AssignmentTargetKind.wire[task.targetKind],
  targetThreshold: task.targetThreshold,
  targetLevel: task.targetLevel,
  dueAt: task.dueAt,
});

/** Students see how they are with it themselves, those who teach how many are done. */
export async function shownTo(
  { world, learner, classroom, role }: Visit,
  task: Task,
): Promise<Told<Assignment>> {
  const isOpen = classroom.status === 'active'; // one that has closed waits for nothing
  if (role === 'student') {
    const mySubmission = await submissionOf(classroom, task, learner, new Reached(world, learner));
    const hasEnd = isOpen || isSettled(task, learner);
    const dueAt = hasEnd ? dueFor(classroom, task, learner) : null;
    return { ...contentOfTask(task), dueAt, mySubmission };
  }
  const students = studentsOf(world, classroom);
  const completedCount = students.filter((student) => isSettled(task, student)).length;
  const totalCount = students.length;
  const dueAt = isOpen || completedCount === totalCount ? task.dueAt : null;
  return { ...contentOfTask(task), dueAt, completedCount, totalCount };
}

export async function submissionOf(
  classroom: Classroom,
  task: Task,
  student: Learner,
  reached: Reached,
): Promise<Told<AssignmentSubmission>> {
  const { value: progressValue, target: progressTarget } = await reached.of(task);
  const { feedback, isMarkedDone } = workOn(task, student);
  return {
    state: SubmissionState.wire[stateOf(classroom, task, student, progressValue)],
    progressValue,
    progressTarget,
    teacherFeedback: feedback,
    manualDone: isMarkedDone,
    awaitsFeedback: awaitsFeedback(classroom, task, student),
  };
}

function stateOf(
  classroom: Classroom,
  task: Task,
  student: Learner,
  reached: number,
): SubmissionState {
  const { finishedAt } = workOn(task, student);
  if (finishedAt === null) return reached > 0 ? 'inProgress' : 'notStarted';
  const dueAt = dueFor(classroom, task, student);
  return dueAt !== null && finishedAt > dueAt ? 'completedLate' : 'completed';
}

/** What a student has still to do. A closed class asks for nothing. */
export const countOpen = ({ status, tasks: all }: Classroom, student: Learner): number =>
  status === 'active' ? all.filter((task) => !isSettled(task, student)).length : 0;

/** Done after each change, so that nobody has to hand anything in. */
export async function finishTasksOf(context: RouteContext): Promise<void> {
  const learner = learnerOf(context);
  if (learner) await finishTasks(context.get('world'), learner);
}

/** What is finished stays finished, and has its time. */
export async function finishTasks(world: World, student: Learner, at = Date.now()): Promise<void> {
  const { attended } = schoolingOf(world, student);
  if (!attended) return;
  const reached = new Reached(world, student);
  for (const task of attended.tasks) {
    const work = workOn(task, student);
    if (work.finishedAt !== null) continue;
    const { value, target, reachedAt } = await reached.of(task);
    if (value < target) continue;
    work.finishedAt ??= isoText(reachedAt ?? at);
    endNewsOfTask(world, attended, task, student);
  }
}
