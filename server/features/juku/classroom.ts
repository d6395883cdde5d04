import { randomInt, randomUUID } from 'node:crypto';

import { isoText } from '../../../src/core/records/time';
import { ClassMemberRole, ClassStatus } from '../../../src/features/juku/data/classroom';
import { ClassJoinPolicy } from '../../../src/features/juku/data/joining';
import type { AssignmentTargetKind } from '../../../src/features/juku/data/target-kinds';
import type { Learner, World } from '../../shared/world';

/** How a student is with one task. What they have reached is measured whenever somebody looks. */
export interface Work {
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

export const studentsOf = (world: World, classroom: Classroom): readonly Learner[] =>
  membersOf(world, classroom).flatMap(({ person, role }) => (role === 'student' ? [person] : []));

/** The one class in which a learner is a student, or asks to be one. */
export const classOfStudent = (world: World, learner: Learner): Classroom | undefined =>
  allClasses(world).find(
    (one) => roleIn(one, learner) === 'student' || one.requests.includes(learner.id),
  );

/** Those that a learner attends, has asked to attend, and teaches. */
export function schoolingOf(world: World, learner: Learner) {
  const own = classOfStudent(world, learner);
  const isStudent = own && !own.requests.includes(learner.id);
  const taught = allClasses(world).filter((one) => {
    const role = roleIn(one, learner);
    return role !== null && role !== 'student';
  });
  return { attended: isStudent ? own : null, requested: isStudent ? null : own, taught };
}

export function enroll(classroom: Classroom, { id }: Learner, at = Date.now()): void {
  classroom.requests = classroom.requests.filter((userId) => userId !== id);
  classroom.members.push({ userId: id, role: 'student', joinedAt: isoText(at) });
}

/** Also takes back a request. Their work stays, for the case that they return. */
export function release(classroom: Classroom, { id }: Learner): void {
  classroom.requests = classroom.requests.filter((userId) => userId !== id);
  classroom.members = classroom.members.filter(({ userId }) => userId !== id);
}

export function workOn({ work }: Task, { id }: Learner): Work {
  return (work[id] ??= { finishedAt: null, feedback: null, isMarkedDone: false });
}

export const writtenNow = (body: string) => ({
  id: randomUUID(),
  body,
  createdAt: isoText(Date.now()),
});
