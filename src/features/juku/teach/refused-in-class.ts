import type { ApiFailure } from '../../../core/network/failure';
import { both, type Both } from '../../../core/text/language';
import { classroomErrorCodeOf, type ClassroomErrorCode } from '../data/refusal';

const closed = both(
  'This class is closed now. Your text is still here.',
  'Kelas ini sudah ditutup. Tulisanmu masih di sini.',
);
const noTeacher = both(
  "You don't teach this class anymore. Your text is still here.",
  'Kamu tidak mengajar kelas ini lagi. Tulisanmu masih di sini.',
);

const texts: Readonly<Partial<Record<ClassroomErrorCode, Both>>> = {
  classArchived: closed,
  classSuspended: closed,
  notAMember: noTeacher,
  insufficientRole: noTeacher,
  studentNotVisible: both(
    'This student has left the class. Your text is still here.',
    'Murid ini sudah keluar dari kelas. Tulisanmu masih di sini.',
  ),
};

/** Why trying again would not help; null where it may. */
export const refusedInClass = (failure: ApiFailure): Both | null =>
  texts[classroomErrorCodeOf(failure)] ?? null;
