import type { ClassMemberRole } from '../../../src/features/juku/data/classroom';
import { ClassroomErrorCode } from '../../../src/features/juku/data/refusal';
import { signedIn } from '../../shared/learners';
import { refuse } from '../../shared/reply';
import type { RouteContext } from '../../shared/routes';
import type { Learner, World } from '../../shared/world';
import { allClasses, roleIn, type Classroom } from './classroom';

/** A member who asks something of their class. */
export interface Visit {
  readonly context: RouteContext;
  readonly world: World;
  readonly learner: Learner;
  readonly classroom: Classroom;
  readonly role: ClassMemberRole;
}

type Answer = Response | Promise<Response>;

const statuses = {
  notVerifiedGuru: 403,
  alreadyEnrolled: 409,
  classFull: 409,
  inviteExpired: 410,
  invalidCode: 404,
  notAMember: 403,
  insufficientRole: 403,
  lastOwner: 409,
  blocked: 403,
  classSuspended: 409,
  classArchived: 409,
  studentNotVisible: 403,
} as const;

export function refuseFor(
  context: RouteContext,
  reason: keyof typeof statuses,
  extras: object = {},
): Response {
  const code = ClassroomErrorCode.wire[reason];
  return refuse(context, statuses[reason], code, { code, ...extras });
}

/** Who may ask. A class that does not exist looks like one of others: nobody learns which ids are good. */
const classRoute =
  (isAllowed: (role: ClassMemberRole) => boolean) => (answer: (visit: Visit) => Answer) =>
    signedIn((context, learner) => {
      const world = context.get('world');
      const classroom = allClasses(world).find(({ id }) => id === context.req.param('classId'));
      const role = classroom && roleIn(classroom, learner);
      if (!role) return refuseFor(context, 'notAMember');
      if (!isAllowed(role)) return refuseFor(context, 'insufficientRole');
      return answer({ context, world, learner, classroom, role });
    });

export const forMembers = classRoute(() => true);
export const forStudents = classRoute((role) => role === 'student');
export const forStaff = classRoute((role) => role !== 'student');

/** Nothing new is written in a class that has closed, also not by those who had it open. */
export const whileOpen =
  (answer: (visit: Visit) => Answer) =>
  (visit: Visit): Answer => {
    const { context, classroom } = visit;
    return refusalOfClosed(context, classroom) ?? answer(visit);
  };

export function refusalOfClosed(context: RouteContext, { status }: Classroom): Response | null {
  if (status === 'active') return null;
  return refuseFor(context, status === 'archived' ? 'classArchived' : 'classSuspended');
}
