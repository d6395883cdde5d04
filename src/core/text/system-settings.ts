import { both } from './language';

/** What the learner has refused for good can only be allowed there. */
export const openSystemSettings = both('Open system settings', 'Buka pengaturan sistem');

export const settingsNotOpened = both(
  "Settings didn't open. Look for Velunkora under Apps.",
  'Pengaturan tidak bisa dibuka. Cari Velunkora di daftar Aplikasi.',
);
