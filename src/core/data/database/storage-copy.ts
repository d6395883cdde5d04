import { both, type Both } from '../../text/language';
import type { StorageProblem } from './storage-error';

const failed = both(
  "That couldn't be saved on this device. Try again.",
  'Tidak bisa disimpan di perangkat ini. Coba lagi.',
);

/** What a learner can do about it. */
export const storageCopy: Readonly<Record<StorageProblem, Both>> = {
  full: both(
    'This device is full. Free some space, so that what you do can be saved.',
    'Penyimpanan perangkat ini penuh. Kosongkan sedikit ruang supaya progresmu bisa disimpan.',
  ),
  elsewhere: both(
    'Velunkora is busy in another window. Close that one to go on here.',
    'Velunkora sedang dipakai di jendela lain. Tutup jendela itu untuk lanjut di sini.',
  ),
  unsupported: both(
    "This window can't save what you do. Try a normal one or another browser.",
    'Jendela ini tidak bisa menyimpan progresmu. Coba jendela biasa atau browser lain.',
  ),
  absent: both(
    'Velunkora is not complete on this device yet. Go online to carry on.',
    'Velunkora belum lengkap di perangkat ini. Sambungkan ke internet untuk lanjut.',
  ),
  damaged: failed,
  failed,
};
