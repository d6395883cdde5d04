import { isoText } from '../../../src/core/records/time';
import {
  ClassJoinPolicy,
  ClassMemberStatus,
  type CurrentClassRef,
  type JoinPreview,
  type JoinResult,
} from '../../../src/features/juku/data/joining';
import type { ClassJoinRequest } from '../../../src/features/juku/data/students';
import { areApart, isHiddenFrom } from '../../shared/acquaintances';
import { signedIn } from '../../shared/learners';
import { bodyOf, ok, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import type { Learner, World } from '../../shared/world';
import { forStaff, refusalOfClosed, refuseFor } from './access';
import {
  allClasses,
  askingFor,
  classInTheWay,
  countStudents,
  enroll,
  membersOf,
  mostStudents,
  roleIn,
  schoolingOf,
  studentsOf,
  type Classroom,
} from './classroom';
import { release } from './leaving';
import {
  takeBackFarewell,
  takeBackRequest,
  tellApproved,
  tellOfRequest,
  tellRefused,
} from './news';
import { finishTasks } from './tasks';

/** How learners come into a class. */
export function joining(routes: Routes): void {
  // Also for guests, who have a link and want to see where it leads.
  routes.get('/api/classroom/join/:code/preview', (context) => {
    const world = context.get('world');
    const classroom = classWithCode(context);
    if (!classroom || classroom.status !== 'active') return refuseFor(context, 'invalidCode');
    const { id, name, description } = classroom;
    const learner = learnerOf(context);
    const owner = ownerOf(world, classroom);
    if (owner?.block || isHiddenFrom(world, learner, owner?.id)) {
      return refuseFor(context, 'invalidCode');
    }
    const mustAsk = learner && wasRemoved(classroom, learner);
    const joinPolicy = mustAsk ? 'codeApproval' : classroom.joinPolicy;
    return ok<Told<JoinPreview, 'id'>>(context, {
      id,
      name,
      description,
      ownerName: owner?.displayName,
      studentCount: countStudents(world, classroom, learner),
      joinPolicy: ClassJoinPolicy.wire[joinPolicy],
    });
  });
  routes.post(
    '/api/classroom/join/:code',
    signedIn((context, learner) => {
      const classroom = classWithCode(context);
      if (!classroom) return refuseFor(context, 'invalidCode');
      return join(context, learner, classroom, classroom.joinPolicy === 'codeOpen');
    }),
  );
  routes.post(
    '/api/classroom/invite/accept/:token',
    signedIn((context, learner) => {
      const isMeant = ({ token }: { readonly token: string }) =>
        token === context.req.param('token');
      const classroom = allClasses(context.get('world')).find((one) => one.invites.some(isMeant));
      const invite = classroom?.invites.find(isMeant);
      if (!classroom || !invite) return refuseFor(context, 'invalidCode');
      if (invite.endsAt <= isoText(Date.now())) return refuseFor(context, 'inviteExpired');
      return join(context, learner, classroom, true);
    }),
  );
  requests(routes);
}

function requests(routes: Routes): void {
  const path = '/api/classroom/:classId/join-requests';
  routes.get(
    path,
    forStaff(({ context, world, classroom }) =>
      ok<readonly ClassJoinRequest[]>(context, askingFor(world, classroom).map(requestOf)),
    ),
  );
  routes.post(
    `${path}/:userId/decide`,
    forStaff(async ({ context, world, classroom }) => {
      const isMeant = ({ id }: Learner) => id === context.req.param('userId');
      const person = askingFor(world, classroom).find(isMeant);
      const { approve } = await bodyOf(context);
      // Again is no fault: the first reply may have been lost.
      if (approve === true && studentsOf(world, classroom).some(isMeant)) return ok(context);
      // Another teacher was faster, or the learner has taken it back.
      if (!person) return refuseFor(context, 'notAMember');
      if (approve !== true) {
        release(world, classroom, person);
        tellRefused(world, classroom, person);
        return ok(context);
      }
      const refusal = refusalOfClosed(context, classroom) ?? refusalOfFull(context, classroom);
      if (refusal) return refusal;
      tellApproved(world, classroom, person);
      await admit(world, classroom, person);
      return ok(context);
    }),
  );
}

const requestOf = ({ id, displayName }: Learner): Told<ClassJoinRequest, 'user'> => ({
  userId: id,
  user: { displayName } satisfies Told<ClassJoinRequest>,
});

const classWithCode = (context: RouteContext): Classroom | undefined => {
  const code = context.req.param('code')?.toUpperCase();
  return allClasses(context.get('world')).find(
    (one) => one.code === code && one.joinPolicy !== 'inviteOnly',
  );
};

const ownerOf = (world: World, classroom: Classroom): Learner | undefined =>
  membersOf(world, classroom).find(({ role }) => role === 'owner')?.person;

async function join(
  context: RouteContext,
  learner: Learner,
  classroom: Classroom,
  isOpen: boolean,
): Promise<Response> {
  const world = context.get('world');
  const refusal = refusalOfClosed(context, classroom) ?? refusalOf(context, learner, classroom);
  if (refusal) return refusal;
  // Again is no fault: the first reply may have been lost.
  if (isOpen && roleIn(classroom, learner) === null && !wasRemoved(classroom, learner)) {
    await admit(world, classroom, learner);
  } else if (roleIn(classroom, learner) === null && !classroom.requests.includes(learner.id)) {
    classroom.requests.push(learner.id);
    tellOfRequest(world, classroom, learner);
  }
  const status = roleIn(classroom, learner) === 'student' ? 'active' : 'pending';
  const { id: classroomId, name } = classroom;
  return ok<JoinResult>(context, { classroomId, name, status: ClassMemberStatus.wire[status] });
}

const wasRemoved = ({ removed = [] }: Classroom, { id }: Learner): boolean => removed.includes(id);

/** Who was left in a class that has closed leaves it now. */
async function admit(world: World, classroom: Classroom, learner: Learner): Promise<void> {
  const { attended } = schoolingOf(world, learner);
  if (attended) release(world, attended, learner);
  takeBackRequest(world, classroom, learner);
  takeBackFarewell(world, classroom, learner);
  enroll(classroom, learner);
  await finishTasks(world, learner);
}

function refusalOf(context: RouteContext, learner: Learner, classroom: Classroom) {
  const world = context.get('world');
  const current = classInTheWay(world, learner);
  if (current === classroom) return null;
  if (current) {
    const meta: Told<CurrentClassRef> = {
      currentClassId: current.id,
      currentClassName: current.name,
    };
    return refuseFor(context, 'alreadyEnrolled', { meta });
  }
  const owner = ownerOf(world, classroom);
  const isApart = owner !== undefined && areApart(world, learner, owner);
  const isUnwelcome = roleIn(classroom, learner) !== null || !owner;
  if (isUnwelcome || isApart) return refuseFor(context, 'blocked');
  if (owner.block) return refuseFor(context, 'classSuspended'); // nobody would ever answer
  return refusalOfFull(context, classroom);
}

const refusalOfFull = (context: RouteContext, classroom: Classroom) =>
  studentsOf(context.get('world'), classroom).length >= mostStudents
    ? refuseFor(context, 'classFull')
    : null;
