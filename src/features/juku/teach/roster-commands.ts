import { runCommand } from '../../../core/design/overlay/command';
import { refusesChange } from '../../../core/network/consequences';
import type { Result } from '../../../core/network/failure';
import type { Scope } from '../../../core/state/ref';
import { both, type Both } from '../../../core/text/language';
import type { ClassMember } from '../data/classroom';
import { jukuRepositoryProvider, type JukuRepository } from '../data/juku-repository';
import {
  classAssignmentsProvider,
  classControllerProvider,
  joinRequestsProvider,
  rosterControllerProvider,
} from '../data/readings';
import { classroomErrorCodeOf } from '../data/refusal';
import type { ClassJoinRequest } from '../data/students';
import { joinErrorText } from '../join/join-texts';

export const requestCommand = ({ userId }: ClassJoinRequest) => `juku:decide:${userId}`;
export const removeCommand = ({ userId }: ClassMember) => `juku:remove:${userId}`;

export function decideRequest(
  ref: Scope,
  classId: string,
  request: ClassJoinRequest,
  isApproved: boolean,
): Promise<void> {
  const { userId, displayName } = request;
  return changeRoster(ref, classId, {
    command: requestCommand(request),
    send: (juku) => juku.decideJoinRequest(classId, userId, isApproved),
    done: isApproved
      ? both(`${displayName} is in the class`, `${displayName} sudah masuk kelas`)
      : both('Request rejected', 'Permintaan ditolak'),
    gone: both("This request isn't open anymore.", 'Permintaan ini sudah tidak berlaku.'),
  });
}

export function removeMember(ref: Scope, classId: string, member: ClassMember): Promise<void> {
  const { userId, displayName } = member;
  return changeRoster(ref, classId, {
    command: removeCommand(member),
    send: (juku) => juku.removeClassMember(classId, userId),
    done: both(
      `${displayName} was removed from the class`,
      `${displayName} dikeluarkan dari kelas`,
    ),
    gone: both(
      `${displayName} isn't in the class anymore.`,
      `${displayName} sudah tidak ada di kelas ini.`,
    ),
  });
}

interface RosterChange {
  readonly command: string;
  readonly send: (juku: JukuRepository) => Promise<Result<null>>;
  readonly done: Both;
  /** Another teacher, or the learner, was faster. */
  readonly gone: Both;
}

async function changeRoster(
  ref: Scope,
  classId: string,
  { command, send, done, gone }: RosterChange,
): Promise<void> {
  await runCommand(ref, command, {
    async send() {
      const result = await send(ref.read(jukuRepositoryProvider));
      // After a refusal what is shown is no longer how it is.
      if (result.is === 'Ok' || refusesChange(result.failure)) await refreshRoster(ref, classId);
      return result;
    },
    done,
    failed(failure) {
      const code = classroomErrorCodeOf(failure);
      return code === 'notAMember' ? gone : joinErrorText(code);
    },
  });
}

/** Each task says how many of the students are done with it. */
const refreshRoster = (ref: Scope, classId: string) =>
  Promise.all([
    ref.control(rosterControllerProvider(classId)).refresh(),
    ref.control(joinRequestsProvider(classId)).refresh(),
    ref.control(classControllerProvider(classId)).refresh(),
    ref.control(classAssignmentsProvider(classId)).refresh(),
  ]);
