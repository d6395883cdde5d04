import { both } from '../../core/text/language';

export const tryAgainText = both(
  "That didn't go through. Try again in a moment.",
  'Belum berhasil. Coba beberapa saat lagi.',
);
