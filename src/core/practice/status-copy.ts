import {
  cloudOffIcon,
  doneAllIcon,
  errorIcon,
  filterAltOffIcon,
  historyToggleOffIcon,
  hourglassBottomIcon,
  hourglassDisabledIcon,
  loginIcon,
  searchOffIcon,
} from '../design/icons/catalogue';
import type { IconSource } from '../design/icons/icon';
import { both, type Both } from '../text/language';
import type { PracticeRecovery, PracticeStatus } from './practice-session';

export interface PracticeStatusCopy {
  readonly icon: IconSource;
  readonly title: Both;
  readonly body: Both | null;
}

export const practiceStatusCopy = (status: PracticeStatus): PracticeStatusCopy => copies[status];

/** What the button says; null where there is nothing to press. */
export const practiceRecoveryLabel = (recovery: PracticeRecovery): Both | null => labels[recovery];

const copy = (icon: IconSource, title: Both, body: Both | null = null) => ({ icon, title, body });

const copies: Readonly<Record<PracticeStatus, PracticeStatusCopy>> = {
  invalidRequest: copy(
    errorIcon,
    both("That didn't go through, try again", 'Belum berhasil, coba lagi'),
  ),
  signedOut: copy(
    loginIcon,
    both("You've been signed out", 'Kamu sudah keluar dari akunmu'),
    both(
      'Sign in again to carry on. Anything already saved is safe.',
      'Masuk lagi untuk lanjut. Yang sudah tersimpan tetap aman.',
    ),
  ),
  missing: copy(
    searchOffIcon,
    both('This one is no longer here', 'Yang ini sudah tidak ada'),
    both(
      'It was withdrawn after you opened the list. The rest of the level is untouched.',
      'Sudah ditarik setelah kamu membuka daftarnya. Sisa level ini tidak terpengaruh.',
    ),
  ),
  sessionOver: copy(
    hourglassDisabledIcon,
    both('Your session ran out of time', 'Sesimu kehabisan waktu'),
    both(
      'Your session expired. Start a new one to continue.',
      'Sesimu kedaluwarsa. Mulai sesi baru untuk melanjutkan.',
    ),
  ),
  alreadyAnswered: copy(
    doneAllIcon,
    both('You already answered this one', 'Soal ini sudah kamu jawab'),
    both(
      'The result on screen is the one that counts, and nothing was recorded twice.',
      'Hasil di layar yang dihitung, dan tidak ada yang tercatat dua kali.',
    ),
  ),
  challengeUsed: copy(
    historyToggleOffIcon,
    both('This challenge is no longer valid', 'Tantangan ini sudah tidak berlaku'),
    both(
      'Search the word again to get new questions.',
      'Cari kata itu lagi untuk mendapat pertanyaan baru.',
    ),
  ),
  outsideRange: copy(
    filterAltOffIcon,
    both('That word is outside your level filter', 'Kata itu di luar filter levelmu'),
    both("It's in the dictionary, at another level.", 'Kata itu ada di kamus, di level lain.'),
  ),
  slowDown: copy(
    hourglassBottomIcon,
    both('Too fast, give it a moment', 'Terlalu cepat, tunggu sebentar'),
  ),
  ourFault: copy(
    cloudOffIcon,
    both('Something went wrong', 'Terjadi kesalahan'),
    both(
      "That didn't go through. Anything already saved is safe.",
      'Belum berhasil. Yang sudah tersimpan tetap aman.',
    ),
  ),
};

const labels: Readonly<Record<PracticeRecovery, Both | null>> = {
  none: null,
  dismiss: both('Got it', 'Oke'),
  retry: both('Try again', 'Coba lagi'),
  restart: both('Start a new session', 'Mulai sesi baru'),
  widenRange: both('Search all levels', 'Cari di semua level'),
  signIn: both('Sign in', 'Masuk'),
  goBack: both('Go home', 'Ke beranda'),
};
