import { both } from '../../../core/text/language';

/** Why a recording cannot be played here. */
export const recordingNotice = (online: boolean) =>
  online
    ? both(
        'This part plays on the Velunkora website for now.',
        'Untuk sementara, bagian ini hanya bisa diputar di situs Velunkora.',
      )
    : both(
        'This needs a connection and has not been downloaded to this phone.',
        'Bagian ini butuh koneksi dan belum pernah diunduh ke ponsel.',
      );
