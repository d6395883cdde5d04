/*
 * Declares the three actions on a person's own data: export, progress reset and account deletion.
 * Each entry gives `ownDataRow` the function to run and the wording for its outcome. The two
 * destructive ones add a `confirm` block, and the demands grow with the damage: the export has
 * none, the reset explains itself, and the deletion also specifies a word.
 */
import { both } from '../../../core/text/language';
import { deleteAccount, resetProgress, startDataExport } from '../own-data/own-data';
import { ownDataRow } from '../own-data/own-data-row';
import type { SettingEntry } from '../setting-entry';

/**
 * Used both as the row's description and as the body of the confirmation, so the person reads the
 * same consequences in both places. If the reset starts to erase more or less, this is the text to
 * update.
 */
const erased = both(
  'Erases all learning progress, including XP, streaks, cards, lessons, notes and Conquest. Your JLPT level and learning goal are cleared too.',
  'Semua progres belajar dihapus, termasuk XP, streak, kartu, pelajaran, catatan, dan Conquest. Level JLPT dan tujuan belajarmu juga dikosongkan.',
);

/**
 * Only the export sets `label`; the others leave it out. Only the deletion sets `perhapsDone`, the
 * wording for a request that got no answer: the account may be gone even though no success came
 * back, so claiming either success or failure would be wrong. The confirmation `word` is
 * translated, DELETE in English and HAPUS in Indonesian, and has to match what the surrounding
 * text asks for in each language.
 */
export const dataSettings: readonly SettingEntry[] = [
  {
    id: 'set-data-export',
    title: both('Download my data', 'Unduh salinan data'),
    description: both(
      'Get a copy of everything Velunkora stores about you, as a JSON file.',
      'Satu berkas JSON berisi semua data yang Velunkora simpan tentangmu.',
    ),
    ...ownDataRow({
      label: both('Download', 'Unduh'),
      run: startDataExport,
      done: both('Your data is in your downloads.', 'Datamu ada di folder unduhan.'),
    }),
  },
  {
    id: 'set-reset-progress',
    title: both('Reset progress', 'Reset progres'),
    description: erased,
    ...ownDataRow({
      run: resetProgress,
      done: both('Your progress was reset.', 'Progresmu sudah direset.'),
      confirm: {
        body: erased,
        note: both(
          'Your account, friends and ranked MMR stay. The first-run welcome and guided tours come back.',
          'Akun, teman, dan MMR ranked-mu tetap ada. Sambutan awal dan tur terpandu akan muncul lagi.',
        ),
        yes: both('Reset now', 'Reset sekarang'),
      },
    }),
  },
  {
    id: 'set-delete-account',
    title: both('Delete account', 'Hapus akun'),
    description: both(
      'Your account is erased for good. Match history stays, without your name.',
      'Akunmu dihapus selamanya. Riwayat pertandingan tetap ada, tanpa namamu.',
    ),
    ...ownDataRow({
      run: deleteAccount,
      done: both('Your account was deleted.', 'Akunmu sudah dihapus.'),
      perhapsDone: both(
        'No answer came. Your account may already be deleted. If you can still sign in later, try again.',
        'Belum ada jawaban. Akunmu mungkin sudah terhapus. Kalau nanti kamu masih bisa masuk, coba lagi.',
      ),
      confirm: {
        body: both(
          'Your account is erased for good, here and on every device that is signed in. Match history stays, without your name.',
          'Akunmu dihapus selamanya, di sini dan di semua perangkat yang masih masuk ke akunmu. Riwayat pertandingan tetap ada, tanpa namamu.',
        ),
        word: both('DELETE', 'HAPUS'),
        yes: both('Delete now', 'Hapus sekarang'),
      },
    }),
  },
];
