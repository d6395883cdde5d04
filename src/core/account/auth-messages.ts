import { errorCopyFor } from '../design/error-copy';
import { refusalText } from '../design/overlay/command';
import type { ApiFailure } from '../network/failure';
import { both, type Both } from '../text/language';
import type { AuthFormState } from './auth-forms';
import type { SignInProblem } from './provider-sign-in';

// What the forms say; nothing while there is nothing to say.

export function signInFormMessage({ problem, failure }: AuthFormState): Both | null {
  if (problem) return problem === 'malformedEmail' ? noAddress : incomplete;
  if (!failure) return null;
  return failure.is === 'unauthorized' ? wrongPassword : refusalText(failure);
}

export function resetRequestMessage({ problem, failure }: AuthFormState): Both | null {
  if (problem === 'malformedEmail') return noAddress;
  if (problem) return both('Enter your email.', 'Masukkan emailmu dulu.');
  return failure && linkNotSent(failure);
}

export function resetFormMessage({ problem, failure }: AuthFormState): Both | null {
  if (problem) return problem === 'mismatch' ? differentPasswords : shortPassword;
  if (!failure) return null;
  if (failure.is === 'badRequest') return staleLink;
  return failure.is === 'network' ? perhapsChanged : passwordUnchanged;
}

export function linkNotSent(failure: ApiFailure): Both {
  if (failure.is === 'rateLimited') return errorCopyFor(failure).title;
  return failure.is === 'network' ? linkNeedsConnection : linkRefused;
}

/** For a server in development: the link that it would have sent. */
export const devResetNotice = (resetUrl: string): Both =>
  both(
    `Dev mode, SMTP not configured\n${resetUrl}`,
    `Mode pengembang, SMTP belum dikonfigurasi\n${resetUrl}`,
  );

export const signInProblemMessage = (problem: SignInProblem): Both => signInProblems[problem];

const incomplete = both('Email and password are required.', 'Email dan kata sandi wajib diisi.');
const noAddress = both(
  "That email address isn't right. Check it and try again.",
  'Alamat email itu belum benar. Periksa lagi lalu coba ulang.',
);
const wrongPassword = both(
  "That email and password don't match. Check them and try again.",
  'Email dan kata sandi itu tidak cocok. Periksa lagi lalu coba ulang.',
);
const linkNeedsConnection = both(
  "The link wasn't sent. Check your connection and try again.",
  'Tautan belum terkirim. Periksa koneksimu, lalu coba lagi.',
);
const linkRefused = both(
  "The link wasn't sent. Try again in a moment.",
  'Tautan belum terkirim. Coba beberapa saat lagi.',
);
const shortPassword = both(
  'Password must be at least 8 characters.',
  'Kata sandi minimal 8 karakter.',
);
const differentPasswords = both(
  "The two passwords don't match. Retype the second one.",
  'Kedua kata sandi belum sama. Ketik ulang di kolom kedua.',
);
const staleLink = both(
  'This reset link no longer works. Request a new one from Forgot password.',
  'Tautan ini sudah tidak berlaku. Minta tautan baru dari halaman Lupa kata sandi.',
);
/** The server changes it before it answers. */
const perhapsChanged = both(
  'No answer came. Your new password may already work: try to sign in with it.',
  'Belum ada jawaban. Kata sandi barumu mungkin sudah berlaku: coba masuk dengan kata sandi itu.',
);
const passwordUnchanged = both(
  "The request didn't go through, so your password hasn't changed. Try again.",
  'Permintaan tidak sampai, jadi kata sandimu belum berubah. Coba lagi.',
);

const signInProblems: Readonly<Record<SignInProblem, Both>> = {
  noBrowser: both(
    "This device couldn't open a browser to sign in. Check that one is installed, then try again.",
    'Perangkat ini tidak bisa membuka browser untuk masuk. Pastikan ada browser yang terpasang, lalu coba lagi.',
  ),
  abandoned: both(
    'Sign-in was closed before it finished. Nothing on your account changed.',
    'Proses masuk ditutup sebelum selesai. Akunmu tidak berubah.',
  ),
  codeRejected: both(
    'That sign-in expired before it got back to the app. Sign in again.',
    'Proses masuk kedaluwarsa sebelum kembali ke aplikasi. Coba masuk sekali lagi.',
  ),
  failed: both(
    "You aren't signed in to your account. Try again, or use another way to sign in.",
    'Kamu belum masuk ke akunmu. Coba lagi, atau pakai cara masuk lain.',
  ),
};
