import { randomInt, randomUUID } from 'node:crypto';

import { isoText, type Time } from '../../../src/core/records/time';
import { ClassMemberRole, ClassStatus } from '../../../src/features/juku/data/classroom';
import { ClassJoinPolicy } from '../../../src/features/juku/data/joining';
import type { AssignmentTargetKind } from '../../../src/features/juku/data/target-kinds';
import { isHiddenFrom } from '../../shared/acquaintances';
import type { Learner, World } from '../../shared/world';

/** How a student is with one task. What they have reached is measured whenever somebody looks. */
interface Work {
  /** When the student was given the task, and how much of what it asks for they had done before. */
  start?: { readonly at: Time; done: number };
  finishedAt: string | null;
  feedback: string | null;
  isMarkedDone: boolean;
  /** With a sticker, which is told and not kept. */
  isPraised?: boolean;
}

export interface Comment {
  readonly id: string;
  readonly userId: string;
  readonly body: string;
  readonly createdAt: string;
}

export interface Task {
  readonly id: string;
  readonly title: string;
  readonly instructions: string | null;
  readonly targetKind: AssignmentTargetKind;
  readonly targetThreshold: number;
  readonly targetLevel: string | null;
  readonly dueAt: string | null;
  readonly comments: Comment[];
  /** By the id of the student. */
  readonly work: { [userId: string]: Work };
}

export interface Announcement {
  readonly id: string;
  readonly authorId: string;
  readonly body: string;
  readonly pinned: boolean;
  readonly createdAt: string;
}

interface Membership {
  readonly userId: string;
  readonly role: ClassMemberRole;
  /** Of students; older files do not tell. */
  readonly joinedAt?: string;
}

/** A class, kept with the learner who opened it. The newest task and announcement come first. */
export interface Classroom {
  readonly id: string;
  readonly code: string;
  readonly name: string;
  readonly description: string | null;
  readonly joinPolicy: ClassJoinPolicy;
  status: ClassStatus;
  readonly leaderboardEnabled: boolean;
  members: Membership[];
  /** The ids of those who ask to join. */
  requests: string[];
  /** The ids of those who were sent away: they have to ask, whatever the code opens. Older files have none. */
  removed?: string[];
  readonly invites: { readonly token: string; readonly endsAt: string }[];
  readonly tasks: Task[];
  readonly announcements: Announcement[];
}

export const mostStudents = 100;

const classesOf = (learner: Learner) => (learner.parts.classes ?? []) as readonly Classroom[];

export const allClasses = (world: World): readonly Classroom[] =>
  world.state.learners.flatMap(classesOf);

export function openClass(
  world: World,
  owner: Learner,
  given: Pick<Classroom, 'name' | 'description' | 'joinPolicy'> & { readonly code?: string },
): Classroom {
  const classroom: Classroom = {
    id: randomUUID(),
    code: newCode(world),
    status: 'active',
    leaderboardEnabled: true,
    members: [{ userId: owner.id, role: 'owner' }],
    requests: [],
    invites: [],
    tasks: [],
    announcements: [],
    ...given,
  };
  world.part<Classroom[]>(owner, 'classes', () => []).push(classroom);
  return classroom;
}

const flowers = ['KIKU', 'UME', 'SAKURA', 'FUJI', 'TSUBAKI', 'AJISAI', 'HASU', 'MOMO'];

/** Short enough to be read out in a classroom. */
function newCode(world: World): string {
  const code = `${flowers[randomInt(flowers.length)]}-${randomInt(100, 1000)}`;
  return allClasses(world).some((one) => one.code === code) ? newCode(world) : code;
}

export const roleIn = ({ members }: Classroom, { id }: Learner): ClassMemberRole | null =>
  members.find(({ userId }) => userId === id)?.role ?? null;

/** Those who teach come first. */
export const membersOf = (world: World, { members }: Classroom) =>
  members.flatMap(({ userId, role }) => {
    const person = world.learnerById(userId);
    return person ? [{ person, role }] : [];
  });

/** Classmates who have shut each other out do not meet. */
export const isSeenIn = (
  world: World,
  classroom: Classroom,
  reader: Learner,
  id: string,
): boolean => !isHiddenFrom(world, reader, id) || haveToMeet(classroom, [reader.id, id]);

/** Those who teach see everybody, and are seen. */
export const haveToMeet = ({ members }: Classroom, ids: readonly string[]): boolean =>
  members.some(({ userId, role }) => ids.includes(userId) && role !== 'student');

export const studentsOf = (world: World, classroom: Classroom): readonly Learner[] =>
  membersOf(world, classroom).flatMap(({ person, role }) => (role === 'student' ? [person] : []));

/** As many as the reader finds among the members. */
export const countStudents = (world: World, classroom: Classroom, reader?: Learner): number =>
  studentsOf(world, classroom).filter(({ id }) => !reader || isSeenIn(world, classroom, reader, id))
    .length;

/** Those who ask to join, and still have an account. */
export const askingFor = (world: World, { requests }: Classroom): readonly Learner[] =>
  requests.flatMap((id) => world.learnerById(id) ?? []);

/** The one class that a learner attends, the one that they have asked to attend, and those that they teach. */
export function schoolingOf(world: World, learner: Learner) {
  const all = allClasses(world);
  const taught = all.filter((one) => {
    const role = roleIn(one, learner);
    return role !== null && role !== 'student';
  });
  return {
    attended: all.find((one) => roleIn(one, learner) === 'student') ?? null,
    requested: all.find(({ requests }) => requests.includes(learner.id)) ?? null,
    taught,
  };
}

/** What keeps a learner from joining another class. One that has closed does not. */
export function classInTheWay(world: World, learner: Learner): Classroom | null {
  const { attended, requested } = schoolingOf(world, learner);
  return requested ?? (attended?.status === 'archived' ? null : attended);
}

export function enroll(classroom: Classroom, { id }: Learner, at = Date.now()): void {
  classroom.requests = classroom.requests.filter((userId) => userId !== id);
  classroom.removed = classroom.removed?.filter((userId) => userId !== id) ?? [];
  classroom.members.push({ userId: id, role: 'student', joinedAt: isoText(at) });
}

export function workOn({ work }: Task, { id }: Learner): Work {
  return (work[id] ??= { finishedAt: null, feedback: null, isMarkedDone: false });
}

/** What had ended before a student came has no end for them. */
export function dueFor({ members }: Classroom, { dueAt }: Task, { id }: Learner): string | null {
  const { joinedAt = '' } = members.find(({ userId }) => userId === id) ?? {};
  return dueAt !== null && joinedAt < dueAt ? dueAt : null;
}

/** The word of the Sensei is enough. */
export const isSettled = (task: Task, student: Learner): boolean => {
  const { finishedAt, isMarkedDone } = workOn(task, student);
  return finishedAt !== null || isMarkedDone;
};

/** Finished, and the Sensei has said nothing yet, and still can. */
export const awaitsFeedback = ({ status }: Classroom, task: Task, student: Learner): boolean => {
  const { finishedAt, feedback, isPraised } = workOn(task, student);
  return status === 'active' && finishedAt !== null && feedback === null && !isPraised;
};

export const writtenNow = (body: string) => ({
  id: randomUUID(),
  body,
  createdAt: isoText(Date.now()),
});
