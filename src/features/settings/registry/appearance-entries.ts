/*
 * Lists the settings that change how the app looks and moves, from the theme down to the mascot's
 * jokes, as plain data with no logic of its own. The settings registry spreads this list into the
 * full one right after the account entries, and entriesOf picks the entries out again by their
 * section. Each entry pairs text in two languages with the preference it changes, so a row can
 * show the title and description and also find the value. The order in the array matters, since
 * neither the spread nor the filter sorts.
 */
import { preferences } from '../../../core/preferences/definitions';
import { both } from '../../../core/text/language';
import type { SettingEntry } from './setting-entry';

/**
 * Every entry here has a preference, so rowKey gives that preference's name and not the id. The
 * two can differ: 'set-color-theme' goes with preferences.colorPreset and 'set-palette' with
 * preferences.customPalette. Renaming an id therefore leaves the save key alone, while pointing
 * the entry at another preference moves it. The section must stay 'appearance', because entriesOf
 * compares that field and not the list an entry came from. In both(), the English text comes first
 * and the Indonesian second. Keywords add words that the title lacks, as 'Dark' and 'Light' do for
 * 'Theme'.
 */
export const appearanceEntries: readonly SettingEntry[] = [
  {
    id: 'set-theme',
    section: 'appearance',
    title: both('Theme', 'Tema'),
    description: both(
      'Light or dark mode. System follows your device setting.',
      'Mode terang atau gelap. Sistem mengikuti setelan perangkatmu.',
    ),
    keywords: [both('Dark', 'Gelap'), both('Light', 'Terang')],
    preference: preferences.theme,
  },
  {
    id: 'set-color-theme',
    section: 'appearance',
    title: both('Color theme', 'Tema warna'),
    description: both(
      'Changes the page, button and reward colors together.',
      'Mengganti warna latar, tombol dan penanda hadiah sekaligus.',
    ),
    preference: preferences.colorPreset,
  },
  {
    id: 'set-palette',
    section: 'appearance',
    title: both('Custom palette', 'Palet sendiri'),
    description: both('Set the three hues yourself.', 'Atur sendiri ketiga rona warnanya.'),
    keywords: [both('Base', 'Dasar'), both('Intensity', 'Ketajaman')],
    preference: preferences.customPalette,
  },
  {
    id: 'set-scheme',
    section: 'appearance',
    title: both('Reward color', 'Warna hadiah'),
    description: both(
      'XP, streaks and mastery get a color of their own. Turn it off and they share the button color, told apart by shape and icon.',
      'XP, streak dan penguasaan kata punya warna sendiri. Matikan agar ketiganya memakai warna tombol dan dibedakan lewat bentuk serta ikon.',
    ),
    preference: preferences.colorScheme,
  },
  {
    id: 'set-contrast',
    section: 'appearance',
    title: both('High contrast', 'Kontras tinggi'),
    description: both(
      'Text and borders move closer to black or white, and the paper texture behind pages goes away.',
      'Teks dan garis dibuat lebih tegas, mendekati hitam atau putih, dan tekstur kertas di latar dihapus.',
    ),
    preference: preferences.contrast,
  },
  {
    id: 'set-copy-density',
    section: 'appearance',
    title: both('Copy density', 'Kepadatan teks'),
    description: both(
      'How much the app explains itself around its controls. The sentences that tell you what a button will do never go away.',
      'Seberapa banyak penjelasan yang tampil di sekitar tombol dan pengaturan. Kalimat tentang akibat menekan tombol tidak pernah disembunyikan.',
    ),
    preference: preferences.copyDensity,
  },
  {
    id: 'set-motion',
    section: 'appearance',
    title: both('Motion', 'Gerak'),
    description: both(
      'How much the app animates as you move through it.',
      'Seberapa banyak aplikasi beranimasi saat kamu menjelajahinya.',
    ),
    keywords: [
      both('Reduced', 'Dikurangi'),
      both(
        'Less animation, whatever your device is set to',
        'Lebih sedikit animasi, apa pun setelan perangkat',
      ),
    ],
    preference: preferences.motion,
  },
  {
    id: 'set-celebrations',
    section: 'appearance',
    title: both('Celebrations', 'Perayaan'),
    description: both(
      "Confetti, level-up cards and streak toasts. With this off, milestones still count but don't interrupt you.",
      'Konfeti, kartu naik level, dan notifikasi streak. Kalau dimatikan, pencapaian tetap tercatat tanpa menyela belajarmu.',
    ),
    preference: preferences.celebrations,
  },
  {
    id: 'set-mascot',
    section: 'appearance',
    title: both('Mascot companion', 'Maskot pendamping'),
    description: both(
      'Pick the character who studies alongside you.',
      'Pilih karakter yang menemanimu belajar.',
    ),
    preference: preferences.mascot,
  },
  {
    id: 'set-mascot-enabled',
    section: 'appearance',
    title: both('Show the mascot', 'Tampilkan maskot'),
    description: both(
      'Turn off to hide every mascot in the app.',
      'Matikan untuk menyembunyikan semua maskot di aplikasi.',
    ),
    preference: preferences.mascotEnabled,
  },
  {
    id: 'set-mascot-intensity',
    section: 'appearance',
    title: both('How lively', 'Seberapa hidup'),
    description: both(
      'Keep the character, choose how much it moves.',
      'Karakternya tetap ada, kamu yang menentukan seberapa banyak ia bergerak.',
    ),
    preference: preferences.mascotIntensity,
  },
  {
    id: 'set-mascot-memes',
    section: 'appearance',
    title: both('Jokes', 'Candaan'),
    description: both(
      'The occasional silly pose. Off keeps the character straight-faced.',
      'Pose konyol sesekali. Kalau mati, karakternya tetap serius.',
    ),
    preference: preferences.mascotMemes,
  },
];
