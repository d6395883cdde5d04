/*
 * Declares the color settings: mode, preset theme, custom palette, color scheme and contrast.
 * Settings with a fixed set of values list their options inline through `choiceRow`. The preset
 * theme and the custom palette are bound to components of their own with `preferenceRow`, as their
 * controls need more than a plain list of options. The result is an ordered, read-only list that
 * other lists can spread into theirs.
 */
import {
  brightnessAutoIcon,
  darkModeIcon,
  lightModeIcon,
} from '../../../core/design/icons/catalogue';
import { preferences } from '../../../core/preferences/definitions';
import { both } from '../../../core/text/language';
import { choiceRow } from '../rows/choice-row';
import { preferenceRow } from '../rows/preference-row';
import type { SettingEntry } from '../setting-entry';
import { ColorThemeRow, CustomPaletteRow } from './palette-rows';

/**
 * Shared by the theme and contrast options. It has to be defined above the list, because the list
 * reads it while the module loads.
 */
const system = both('System', 'Sistem');

/**
 * Keywords hold words that a title lacks, such as Dark and Light for the theme or Base and
 * Intensity for the custom palette. The ids are identifiers and the titles are only wording:
 * `set-scheme` is shown as Reward color, so look entries up by id. The color theme and the custom
 * palette write to separate preferences, so picking a preset does not by itself replace a custom
 * palette. Contrast offers `system` and `high` only, which lets a person ask for more contrast
 * than the device does but never for less.
 */
export const colorSettings: readonly SettingEntry[] = [
  {
    id: 'set-theme',
    title: both('Theme', 'Tema'),
    description: both(
      'Light or dark mode. System follows your device setting.',
      'Mode terang atau gelap. Sistem mengikuti setelan perangkatmu.',
    ),
    keywords: [both('Dark', 'Gelap'), both('Light', 'Terang')],
    ...choiceRow(preferences.theme, [
      { value: 'system', label: system, icon: brightnessAutoIcon },
      { value: 'light', label: both('Light', 'Terang'), icon: lightModeIcon },
      { value: 'dark', label: both('Dark', 'Gelap'), icon: darkModeIcon },
    ]),
  },
  {
    id: 'set-color-theme',
    title: both('Color theme', 'Tema warna'),
    description: both(
      'Changes the page, button and reward colors together.',
      'Mengganti warna latar, tombol dan penanda hadiah sekaligus.',
    ),
    ...preferenceRow(preferences.colorPreset, ColorThemeRow),
  },
  {
    id: 'set-palette',
    title: both('Custom palette', 'Palet sendiri'),
    description: both('Set the three hues yourself.', 'Atur sendiri ketiga rona warnanya.'),
    keywords: [both('Base', 'Dasar'), both('Intensity', 'Ketajaman')],
    ...preferenceRow(preferences.customPalette, CustomPaletteRow),
  },
  {
    id: 'set-scheme',
    title: both('Reward color', 'Warna hadiah'),
    description: both(
      'XP, streaks and mastery get a color of their own. Turn it off and they share the button color, told apart by shape and icon.',
      'XP, streak dan penguasaan kata punya warna sendiri. Matikan agar ketiganya memakai warna tombol dan dibedakan lewat bentuk serta ikon.',
    ),
    ...choiceRow(preferences.colorScheme, [
      {
        value: 'trio',
        label: both('Three colors', 'Tiga warna'),
        description: both(
          'Base, Accent and Spark each have their own color.',
          'Dasar, Aksi, dan Kilau masing-masing punya warna.',
        ),
      },
      {
        value: 'duo',
        label: both('Two colors', 'Dua warna'),
        description: both('Spark uses the Accent color.', 'Kilau memakai warna Aksi.'),
      },
    ]),
  },
  {
    id: 'set-contrast',
    title: both('High contrast', 'Kontras tinggi'),
    description: both(
      'Text and borders move closer to black or white, and the paper texture behind pages goes away.',
      'Teks dan garis dibuat lebih tegas, mendekati hitam atau putih, dan tekstur kertas di latar dihapus.',
    ),
    ...choiceRow(preferences.contrast, [
      {
        value: 'system',
        label: system,
        description: both(
          "Follows your device's contrast setting.",
          'Ikut setelan kontras perangkatmu.',
        ),
      },
      {
        value: 'high',
        label: both('High contrast', 'Kontras tinggi'),
        description: both(
          'On even when your device asks for normal contrast.',
          'Tetap tegas meski perangkatmu tidak memintanya.',
        ),
      },
    ]),
  },
];
