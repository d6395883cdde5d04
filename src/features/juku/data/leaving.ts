import { refusesChange } from '../../../core/network/consequences';
import type { Result } from '../../../core/network/failure';
import type { Scope } from '../../../core/state/ref';
import { jukuRepositoryProvider } from './juku-repository';
import type { JukuOverview } from './overview';
import { jukuEntryProvider } from './readings';

/** Also takes back a request. The list of classes follows at once, however long the server takes to tell. */
export async function leaveClass(ref: Scope, classId: string): Promise<Result<null>> {
  const answer = await ref.read(jukuRepositoryProvider).leaveClass(classId);
  const entry = ref.control(jukuEntryProvider);
  if (answer.is === 'Ok') entry.update((overview) => withoutClass(overview, classId));
  else if (refusesChange(answer.failure)) void entry.refresh(); // perhaps they are outside already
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
