import { tryAgainText } from '../../../core/design/overlay/command';
import { both, type Both } from '../../../core/text/language';
import type { ClassroomErrorCode } from '../data/refusal';

const isClosed = both(
  'This class is closed to new students.',
  'Kelas ini sedang tidak menerima murid baru.',
);

export const alreadyEnrolledText = both(
  "You're already enrolled in another class. Leave it first, then join this one.",
  'Kamu sudah terdaftar di kelas lain. Keluar dulu dari kelas itu, baru gabung ke sini.',
);

const texts: Readonly<Partial<Record<ClassroomErrorCode, Both>>> = {
  invalidCode: both(
    "This code can't be used to join a class. Check it again, or ask your Sensei.",
    'Kode ini tidak bisa dipakai untuk bergabung. Periksa lagi kodenya, atau tanyakan ke Sensei.',
  ),
  inviteExpired: both(
    'This invite has expired. Ask your Sensei for a new one.',
    'Undangan ini sudah kedaluwarsa. Minta undangan baru ke Sensei.',
  ),
  alreadyEnrolled: alreadyEnrolledText,
  classFull: both('This class is full right now.', 'Kelas ini sedang penuh.'),
  classArchived: isClosed,
  classSuspended: isClosed,
  blocked: both('You cannot join this class.', 'Kamu tidak bisa bergabung ke kelas ini.'),
  featureDisabled: both(
    "Juku isn't available right now. Try again later.",
    'Juku sedang tidak tersedia. Coba lagi nanti.',
  ),
};

/** Why a learner could not join. */
export const joinErrorText = (code: ClassroomErrorCode): Both => texts[code] ?? tryAgainText;

export const inviteErrorText = (code: ClassroomErrorCode): Both =>
  code === 'invalidCode'
    ? both(
        "This invite link doesn't work. Ask your Sensei for a new one.",
        'Tautan undangan ini tidak bisa dipakai. Minta tautan baru ke Sensei.',
      )
    : joinErrorText(code);
