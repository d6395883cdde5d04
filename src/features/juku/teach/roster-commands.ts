import { runCommand } from '../../../core/design/overlay/command';
import type { Ref } from '../../../core/state/ref';
import { both } from '../../../core/text/language';
import type { ClassMember } from '../data/classroom';
import { jukuRepositoryProvider } from '../data/juku-repository';
import {
  classControllerProvider,
  joinRequestsProvider,
  rosterControllerProvider,
} from '../data/readings';
import type { ClassJoinRequest } from '../data/students';
import { tryAgainText } from '../pieces/try-again';

type Context = Pick<Ref, 'read' | 'control'>;

export const requestCommand = ({ userId }: ClassJoinRequest) => `juku:decide:${userId}`;
export const removeCommand = ({ userId }: ClassMember) => `juku:remove:${userId}`;

export async function decideRequest(
  ref: Context,
  classId: string,
  request: ClassJoinRequest,
  isApproved: boolean,
): Promise<void> {
  const { userId, displayName } = request;
  await runCommand(ref, requestCommand(request), {
    async send() {
      const juku = ref.read(jukuRepositoryProvider);
      const answer = await juku.decideJoinRequest(classId, userId, isApproved);
      if (answer.is === 'Ok') await refreshRoster(ref, classId);
      return answer;
    },
    done: isApproved
      ? both(`${displayName} is in the class`, `${displayName} sudah masuk kelas`)
      : both('Request rejected', 'Permintaan ditolak'),
    failed: tryAgainText,
  });
}

export async function removeMember(
  ref: Context,
  classId: string,
  member: ClassMember,
): Promise<void> {
  const { userId, displayName } = member;
  await runCommand(ref, removeCommand(member), {
    async send() {
      const answer = await ref.read(jukuRepositoryProvider).removeClassMember(classId, userId);
      if (answer.is === 'Ok') await refreshRoster(ref, classId);
      return answer;
    },
    done: both(
      `${displayName} was removed from the class`,
      `${displayName} dikeluarkan dari kelas`,
    ),
    failed: tryAgainText,
  });
}

const refreshRoster = (ref: Context, classId: string) =>
  Promise.all([
    ref.control(rosterControllerProvider(classId)).refresh(),
    ref.control(joinRequestsProvider(classId)).refresh(),
    ref.control(classControllerProvider(classId)).refresh(),
  ]);
