import type { ApiFailure, ThrottleCode } from '../network/failure';
import { both, type Both } from '../text/language';
import {
  blockIcon,
  buildCircleIcon,
  closeIcon,
  cloudOffIcon,
  errorIcon,
  eventAvailableIcon,
  gavelIcon,
  groupsIcon,
  hourglassBottomIcon,
  loginIcon,
  reportIcon,
  savingsIcon,
  searchOffIcon,
  speedIcon,
  timerIcon,
  wifiOffIcon,
} from './icons/catalogue';
import type { IconSource } from './icons/icon';

type ErrorAction = 'retry' | 'signIn' | 'goHome' | 'none';

export type ErrorTone = 'info' | 'warn' | 'danger';

/** What a learner is told about a failure. */
export interface ErrorCopy {
  readonly icon: IconSource;
  readonly title: Both;
  readonly body: Both | null;
  readonly action: ErrorAction;
  readonly tone: ErrorTone;
}

type Row = readonly [IconSource, Both, Both | null, ErrorAction, ErrorTone];
const copy = ([icon, title, body, action, tone]: Row): ErrorCopy => ({
  icon,
  title,
  body,
  action,
  tone,
});

const wentWrong = both('Something went wrong', 'Terjadi kesalahan');

export function errorCopyFor(failure: ApiFailure): ErrorCopy {
  switch (failure.is) {
    case 'network':
      return networkCopy[failure.kind];
    case 'rateLimited':
      return rateLimitCopyFor(failure.code);
    case 'badRequest':
    case 'unprocessable':
    case 'gone':
    case 'conflict':
      return refused;
    case 'maintenance':
    case 'notFound':
    case 'forbidden':
    case 'unauthorized':
    case 'malformed':
    case 'server':
    case 'suspended':
    case 'banned':
    case 'cancelled':
      return copies[failure.is];
  }
}

const refused = copy([
  errorIcon,
  both("That didn't go through, try again", 'Belum berhasil, coba lagi'),
  null,
  'retry',
  'warn',
]);

const networkCopy = {
  offline: copy([
    wifiOffIcon,
    both("You're offline", 'Sedang offline'),
    both(
      "Can't reach Velunkora. Check your connection or try again in a moment.",
      'Velunkora belum bisa dihubungi. Cek koneksimu atau coba beberapa saat lagi.',
    ),
    'retry',
    'warn',
  ]),
  timeout: copy([
    hourglassBottomIcon,
    both('That took too long', 'Terlalu lama menunggu'),
    both(
      "Velunkora didn't answer in time. Try again.",
      'Velunkora tidak menjawab tepat waktu. Coba lagi.',
    ),
    'retry',
    'warn',
  ]),
  unreachable: copy([
    cloudOffIcon,
    both("Couldn't reach Velunkora", 'Velunkora tidak bisa dihubungi'),
    both('Check your connection and try again.', 'Periksa koneksimu lalu coba lagi.'),
    'retry',
    'warn',
  ]),
};

const copies = {
  maintenance: copy([
    buildCircleIcon,
    both('Maintenance in progress', 'Sedang pemeliharaan'),
    both(
      'Your progress is safe. Try again in a moment.',
      'Progresmu aman. Coba beberapa saat lagi.',
    ),
    'retry',
    'info',
  ]),
  notFound: copy([
    searchOffIcon,
    both('Page not found', 'Halaman tidak ditemukan'),
    both(
      "The page you're looking for doesn't exist or has moved.",
      'Halaman yang kamu cari tidak ada atau mungkin sudah dipindah.',
    ),
    'goHome',
    'info',
  ]),
  forbidden: copy([
    blockIcon,
    both('Content locked', 'Konten terkunci'),
    both("Your account doesn't have access to this.", 'Akunmu tidak punya akses ke bagian ini.'),
    'none',
    'info',
  ]),
  unauthorized: copy([
    loginIcon,
    both("You've been signed out", 'Kamu sudah keluar dari akunmu'),
    both(
      'Sign in again to carry on. Anything already saved is safe.',
      'Masuk lagi untuk lanjut. Yang sudah tersimpan tetap aman.',
    ),
    'signIn',
    'info',
  ]),
  malformed: copy([
    reportIcon,
    wentWrong,
    both(
      'Something went wrong on our side. Try again in a moment.',
      'Ada gangguan di sisi kami. Coba beberapa saat lagi.',
    ),
    'retry',
    'danger',
  ]),
  server: copy([
    cloudOffIcon,
    wentWrong,
    both(
      "This page didn't load. Anything already saved is safe.",
      'Halaman ini gagal dimuat. Progres yang sudah tersimpan tetap aman.',
    ),
    'retry',
    'danger',
  ]),
  suspended: copy([
    gavelIcon,
    wentWrong,
    both(
      'This account is suspended for now. Contact support if you think this is a mistake.',
      'Akun ini sedang ditangguhkan. Hubungi support kalau menurutmu ini keliru.',
    ),
    'none',
    'danger',
  ]),
  banned: copy([
    gavelIcon,
    wentWrong,
    both(
      "This account is banned and can't be used to sign in or sign up again. Contact support if you think this is a mistake.",
      'Akun ini diblokir dan tidak bisa dipakai untuk masuk atau mendaftar lagi. Hubungi support kalau menurutmu ini keliru.',
    ),
    'none',
    'danger',
  ]),
  cancelled: copy([closeIcon, wentWrong, null, 'none', 'danger']),
};

const throttled = (icon: IconSource, title: Both, action: ErrorAction, tone: ErrorTone) =>
  copy([icon, title, null, action, tone]);

const tooFast = throttled(
  hourglassBottomIcon,
  both('Too fast, give it a moment', 'Terlalu cepat, tunggu sebentar'),
  'retry',
  'warn',
);

const rateLimitCopies: Readonly<Record<ThrottleCode, ErrorCopy>> = {
  rateLimited: tooFast,
  unknown: tooFast,
  ipRateLimited: throttled(
    hourglassBottomIcon,
    both('Too many requests from your network', 'Jaringanmu mengirim terlalu banyak permintaan'),
    'retry',
    'warn',
  ),
  quotaExhausted: throttled(
    eventAvailableIcon,
    both('Used up for today, back tomorrow', 'Jatah hari ini habis, besok terisi lagi'),
    'none',
    'info',
  ),
  costBudgetUser: throttled(
    savingsIcon,
    both("This feature's daily allowance is used up", 'Jatah harian fitur ini sudah habis'),
    'none',
    'info',
  ),
  costBudgetGlobal: throttled(
    groupsIcon,
    both('This feature is at capacity, try again later', 'Fitur ini sedang penuh, coba lagi nanti'),
    'retry',
    'info',
  ),
  antibotPenalty: throttled(
    speedIcon,
    both('Answers are coming too fast, slow down', 'Jawaban masuk terlalu cepat, pelan-pelan dulu'),
    'retry',
    'warn',
  ),
  cooldown: throttled(
    timerIcon,
    both('Still on cooldown', 'Masih dalam masa tunggu'),
    'retry',
    'info',
  ),
  throttleUnavailable: throttled(
    cloudOffIcon,
    both('Briefly unavailable, try again shortly', 'Fitur ini terganggu, coba lagi sebentar lagi'),
    'retry',
    'info',
  ),
};

const rateLimitCopyFor = (code: ThrottleCode): ErrorCopy => rateLimitCopies[code];
