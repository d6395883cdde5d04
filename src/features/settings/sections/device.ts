/*
 * Declares the device settings as plain data: each entry carries an id, a title and description in
 * English and Indonesian, sometimes keywords, and the row that draws it. Rows come from spreading
 * a helper's result into the entry: `choiceRow` for a fixed set of options, `switchRow` for an
 * on/off preference, and `preferenceRow` to pair a preference with a row component of its own. The
 * last two entries are tied to no preference here and name their `Row` component directly. Nothing
 * is read or written while the list is built by this module's own code.
 */
import { preferences } from '../../../core/preferences/definitions';
import { both } from '../../../core/text/language';
import { choiceRow } from '../rows/choice-row';
import { preferenceRow, switchRow } from '../rows/preference-row';
import type { SettingEntry } from '../setting-entry';
import { DeviceAboutRow, DeviceProfileRow } from './device-facts';
import { PrefetchPolicyRow } from './prefetch-policy-row';

/**
 * Every id in this list is different and should stay so when an entry is added. The helper spreads
 * stand last in their entries, so a field they return would win over one of the same name written
 * above. An option's value and its label are separate: `huge` is the value behind "Very large", so
 * the wording can change without touching the value. Download ahead and Data saver name each other
 * in their keywords and description, so renaming one title means updating the text of the other
 * entry as well.
 */
export const deviceSettings: readonly SettingEntry[] = [
  {
    id: 'set-device-text-size',
    title: both('Passage text size', 'Ukuran teks bacaan'),
    description: both(
      "Text size in reading passages. Your device's font size still applies on top.",
      'Ukuran teks di layar bacaan. Ukuran font perangkatmu tetap ikut berlaku.',
    ),
    keywords: [both('Very large', 'Besar sekali'), both('Reading passages', 'Bacaan bertingkat')],
    ...choiceRow(preferences.readingTextSize, [
      { value: 'small', label: both('Small', 'Kecil') },
      { value: 'medium', label: both('Medium', 'Sedang') },
      { value: 'large', label: both('Large', 'Besar') },
      { value: 'huge', label: both('Very large', 'Besar sekali') },
    ]),
  },
  {
    id: 'set-device-prefetch',
    title: both('Download ahead', 'Unduh lebih dulu'),
    description: both(
      'When Velunkora may download more of your next lessons early, so they open without a signal.',
      'Kapan Velunkora boleh mengunduh lebih banyak pelajaran sebelum kamu membukanya, agar nanti bisa dipakai tanpa sinyal.',
    ),
    keywords: [both('On wifi only', 'Hanya di wifi'), both('Data saver', 'Hemat kuota')],
    ...preferenceRow(preferences.syncOverCellular, PrefetchPolicyRow),
  },
  {
    id: 'set-device-data-saver',
    title: both('Data saver', 'Hemat kuota'),
    description: both(
      'Turns off Download ahead and Play audio automatically. Your choices for both return when you switch it off.',
      'Mematikan Unduh lebih dulu dan Putar audio otomatis. Pilihanmu untuk keduanya kembali begitu Hemat kuota dimatikan.',
    ),
    keywords: [both('Download ahead', 'Unduh lebih dulu')],
    ...switchRow(preferences.dataSaver),
  },
  {
    id: 'set-device-haptics',
    title: both('Vibration', 'Getar'),
    description: both(
      'A short buzz when you grade a card, answer in word practice or master a word. Works with sound effects off.',
      'Getar singkat saat kamu menilai kartu, menjawab latihan kosakata, dan menguasai kata. Tetap jalan meski efek suara mati.',
    ),
    ...switchRow(preferences.hapticsEnabled),
  },
  {
    id: 'set-device-screen-on',
    title: both('Keep screen on while studying', 'Layar tetap menyala saat belajar'),
    description: both(
      "Only while a study session is open, so the screen doesn't dim mid-question.",
      'Hanya selama sesi belajar berlangsung, agar layar tidak meredup di tengah soal.',
    ),
    ...switchRow(preferences.keepScreenOnInSession),
  },
  {
    id: 'set-device-profile',
    title: both('Animation profile', 'Profil animasi'),
    description: both(
      'Velunkora checks what this device can draw. On slower devices, decoration is trimmed and every piece of information stays.',
      'Velunkora mengukur kemampuan grafis perangkat ini. Di perangkat yang lebih lambat, hiasan dikurangi tanpa menghilangkan informasi.',
    ),
    Row: DeviceProfileRow,
  },
  {
    id: 'set-device-about',
    title: both('App version', 'Versi aplikasi'),
    description: both(
      'Tap to copy the version details for a bug report.',
      'Ketuk untuk menyalin detail versi, lalu tempel saat melaporkan masalah.',
    ),
    Row: DeviceAboutRow,
  },
];
