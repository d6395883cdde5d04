/*
 * Declares the appearance settings as one ordered list: the color entries first, then text
 * density, motion and celebrations, and the mascot entries last. Each entry written here pairs its
 * own id and wording with the fields that a row helper returns for a preference. The helper call
 * is spread into the entry, so the entry and its control are defined in the same place. The whole
 * list is assembled when the module loads, which means the color and mascot lists must already be
 * complete by then.
 */
import { preferences } from '../../../core/preferences/definitions';
import { both } from '../../../core/text/language';
import { choiceRow } from '../rows/choice-row';
import { switchRow } from '../rows/preference-row';
import type { SettingEntry } from '../setting-entry';
import { colorSettings } from './colors';
import { mascotSettings } from './mascots';

/**
 * The array order is the order of the entries, so where the two spreads stand matters. Within an
 * entry the helper's spread comes last, and a field it returns replaces one of the same name
 * written above it. Keep ids unique across the spread lists as well: a clash there is not caught
 * by the compiler. To add a setting, give it an id, its wording in both languages, and one helper
 * call bound to its preference. A setting with a few fixed values uses `choiceRow` with its
 * options inline, as motion does with three; an on/off setting such as celebrations uses
 * `switchRow`, which needs only the preference.
 */
export const appearanceSettings: readonly SettingEntry[] = [
  ...colorSettings,
  {
    id: 'set-copy-density',
    title: both('Copy density', 'Kepadatan teks'),
    description: both(
      'How much the app explains itself around its controls. The sentences that tell you what a button will do never go away.',
      'Seberapa banyak penjelasan yang tampil di sekitar tombol dan pengaturan. Kalimat tentang akibat menekan tombol tidak pernah disembunyikan.',
    ),
    ...choiceRow(preferences.copyDensity, [
      {
        value: 'guided',
        label: both('Guided', 'Terpandu'),
        description: both(
          'Every explanation stays, and tours and tips start on their own.',
          'Semua penjelasan tampil, dan tur serta tips muncul sendiri.',
        ),
      },
      {
        value: 'standard',
        label: both('Standard', 'Standar'),
        description: both(
          'Explanations stay, without the extra tips.',
          'Penjelasan tetap tampil, tanpa tips tambahan.',
        ),
      },
      {
        value: 'lean',
        label: both('Lean', 'Ringkas'),
        description: both(
          'Explanations go. Consequences, numbers and names stay.',
          'Penjelasan disembunyikan. Akibat, angka dan nama tetap tampil.',
        ),
      },
    ]),
  },
  {
    id: 'set-motion',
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
    ...choiceRow(preferences.motion, [
      {
        value: 'system',
        label: both('System', 'Sistem'),
        description: both('Follow this device', 'Ikut setelan perangkat ini'),
      },
      {
        value: 'reduced',
        label: both('Reduced', 'Dikurangi'),
        description: both(
          'Less animation, whatever your device is set to',
          'Lebih sedikit animasi, apa pun setelan perangkat',
        ),
      },
      {
        value: 'full',
        label: both('Full', 'Penuh'),
        description: both(
          'Animate even if the device asks not to',
          'Animasi tetap jalan walau perangkat minta dikurangi',
        ),
      },
    ]),
  },
  {
    id: 'set-celebrations',
    title: both('Celebrations', 'Perayaan'),
    description: both(
      "Confetti, level-up cards and streak toasts. With this off, milestones still count but don't interrupt you.",
      'Konfeti, kartu naik level, dan notifikasi streak. Kalau dimatikan, pencapaian tetap tercatat tanpa menyela belajarmu.',
    ),
    ...switchRow(preferences.celebrations),
  },
  ...mascotSettings,
];
