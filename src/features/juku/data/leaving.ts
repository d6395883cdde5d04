import type { Result } from '../../../core/network/failure';
import type { Scope } from '../../../core/state/ref';
import { jukuRepositoryProvider } from './juku-repository';
import type { JukuOverview } from './overview';
import { jukuEntryProvider } from './readings';

/** Also takes back a request. The list of classes follows at once, however long the server takes to tell. */
export async function leaveClass(ref: Scope, classId: string): Promise<Result<null>> {
  const answer = await ref.read(jukuRepositoryProvider).leaveClass(classId);
  if (answer.is === 'Ok') {
    ref.control(jukuEntryProvider).update((overview) => withoutClass(overview, classId));
  }
  return answer;
}

function withoutClass(overview: JukuOverview, classId: string): JukuOverview {
  const { asStudent, asSensei, pendingRequest } = overview;
  return overview.copy({
    asStudent: asStudent?.classroom.id === classId ? null : asStudent,
    asSensei: asSensei?.filter(({ classroom }) => classroom.id !== classId) ?? null,
    pendingRequest: pendingRequest?.classroomId === classId ? null : pendingRequest,
  });
}
