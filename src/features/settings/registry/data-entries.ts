/*
 * Lists the settings that act on stored data as a whole: export, reset and account deletion. The
 * registry puts them last, after the privacy entries.
 */
import { both } from '../../../core/text/language';
import type { SettingEntry } from './setting-entry';

/**
 * None of these has a preference, so rowKey falls back to the id, such as 'set-reset-progress';
 * renaming an id here renames the save key too. An entry only describes its action and holds no
 * handler for it.
 */
export const dataEntries: readonly SettingEntry[] = [
  {
    id: 'set-data-export',
    section: 'data',
    title: both('Download my data', 'Unduh salinan data'),
    description: both(
      'Get a copy of everything Velunkora stores about you, as a JSON file.',
      'Satu berkas JSON berisi semua data yang Velunkora simpan tentangmu.',
    ),
  },
  {
    id: 'set-reset-progress',
    section: 'data',
    title: both('Reset progress', 'Reset progres'),
    description: both(
      'Erases all learning progress, including XP, streaks, cards, lessons, notes and Conquest. Your JLPT level and learning goal are cleared too.',
      'Semua progres belajar dihapus, termasuk XP, streak, kartu, pelajaran, catatan, dan Conquest. Level JLPT dan tujuan belajarmu juga dikosongkan.',
    ),
  },
  {
    id: 'set-delete-account',
    section: 'data',
    title: both('Delete account', 'Hapus akun'),
    description: both(
      'Your account is erased for good. Match history stays, without your name.',
      'Akunmu dihapus selamanya. Riwayat pertandingan tetap ada, tanpa namamu.',
    ),
  },
];
