import { both, type Both } from '../../../core/text/language';
import type { VersusError, VersusErrorCode } from '../live/wire';

const texts: Readonly<Record<VersusErrorCode, Both>> = {
  invalidPayload: both(
    "This version of the app sent a request that couldn't be read. Update the app, then try again.",
    'Permintaan dari versi aplikasi ini tidak bisa dibaca. Perbarui aplikasinya, lalu coba lagi.',
  ),
  rateLimited: both(
    'Too many taps in a short time. Wait a moment, then try again.',
    'Terlalu banyak ketukan dalam waktu singkat. Tunggu sebentar, lalu coba lagi.',
  ),
  alreadyInMatch: both(
    "You're still in another match. Finish that one first.",
    'Kamu masih ada di pertandingan lain. Selesaikan dulu pertandingan itu.',
  ),
  notInMatch: both('That match has already ended.', 'Pertandingan itu sudah selesai.'),
  forbidden: both(
    "You can't join this one. It may have started, or it may be full.",
    'Pertandingan ini tidak bisa kamu masuki. Mungkin sudah dimulai atau sudah penuh.',
  ),
  penalized: both(
    'You left the waiting room 3 times in 10 minutes.',
    'Kamu keluar dari ruang tunggu 3 kali dalam 10 menit.',
  ),
  cooldown: both(
    'Wait 5 seconds before starting another match.',
    'Tunggu 5 detik sebelum memulai pertandingan berikutnya.',
  ),
  quotaExceeded: both(
    'You have played enough matches for today. Come back tomorrow.',
    'Pertandinganmu hari ini sudah cukup. Kembali lagi besok.',
  ),
  notFound: both(
    'That room is closed, or the code is wrong.',
    'Ruang itu sudah ditutup, atau kodenya salah.',
  ),
  internal: both(
    "We couldn't get you into the match. Try again in a moment.",
    'Kamu belum berhasil masuk ke pertandingan. Coba beberapa saat lagi.',
  ),
  unknown: both(
    "That was refused for a reason this version of the app doesn't recognize. Update the app.",
    'Permintaan itu ditolak dengan alasan yang belum dikenali aplikasi versi ini. Perbarui aplikasinya.',
  ),
};

/** Where nobody has come yet there is nothing to finish. */
const leaveRoomFirst = both('Leave your waiting room first.', 'Keluar dulu dari ruang tunggumu.');

/** The server knows best why a room is closed to somebody. */
export function versusErrorText({ code, message }: VersusError, isAlone: boolean): Both {
  if (code === 'alreadyInMatch' && isAlone) return leaveRoomFirst;
  const told = message?.trim();
  const isTold = (code === 'forbidden' || code === 'notFound') && told;
  return isTold ? both(told, told) : texts[code];
}

/** Over in a moment, without anything to do. */
export const isTransientVersusError = ({ code }: VersusError): boolean =>
  code === 'rateLimited' || code === 'cooldown';
