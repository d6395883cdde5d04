import { both } from '../../../core/text/language';

/** Why a recording cannot be played here. */
export const recordingNotice = (online: boolean) =>
  online
    ? both("This recording can't be played right now.", 'Rekaman ini belum bisa diputar sekarang.')
    : both(
        'This needs a connection and has not been downloaded to this device.',
        'Bagian ini butuh koneksi dan belum pernah diunduh ke perangkat ini.',
      );
