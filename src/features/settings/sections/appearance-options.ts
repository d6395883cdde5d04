/*
 * Lists the choices that the appearance settings offer, with their wording in English and
 * Indonesian. Each list is built once when the module loads, and its element type ties the option
 * values to the value type of one preference. There is no behaviour here: a list is data for a row
 * component, which receives it next to the matching preference.
 */
import {
  brightnessAutoIcon,
  darkModeIcon,
  lightModeIcon,
} from '../../../core/design/icons/catalogue';
import type {
  ContrastPreference,
  CopyDensity,
  MotionPreference,
  PaletteScheme,
} from '../../../core/models/design';
import type { MascotIntensity } from '../../../core/models/mascot';
import type { ThemeChoice } from '../../../core/models/settings';
import { both } from '../../../core/text/language';
import type { ChoiceOption } from '../rows/option-sheet';

/**
 * Ties a list to the value type of one preference, so a misspelled `value` fails to compile.
 * Completeness is not checked: a member added to the union but not listed here still compiles and
 * just can't be picked from the list.
 */
type Options<T> = readonly ChoiceOption<T>[];
/**
 * One label shared by the theme, contrast and motion lists, so a change of wording reaches all
 * three.
 */
const system = both('System', 'Sistem');

export const themeOptions: Options<ThemeChoice> = [
  { value: 'system', label: system, icon: brightnessAutoIcon },
  { value: 'light', label: both('Light', 'Terang'), icon: lightModeIcon },
  { value: 'dark', label: both('Dark', 'Gelap'), icon: darkModeIcon },
];

/**
 * `duo` drops to two colors by letting Spark take over the Accent color.
 */
export const schemeOptions: Options<PaletteScheme> = [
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
];

/**
 * The override goes one way. A person can force high contrast on a phone set to normal, but no
 * option forces normal contrast on a phone that asks for more.
 */
export const contrastOptions: Options<ContrastPreference> = [
  {
    value: 'system',
    label: system,
    description: both("Follows your phone's contrast setting.", 'Ikut setelan kontras ponselmu.'),
  },
  {
    value: 'high',
    label: both('High contrast', 'Kontras tinggi'),
    description: both(
      'On even when your phone asks for normal contrast.',
      'Tetap tegas meski ponselmu tidak memintanya.',
    ),
  },
];

/**
 * Ordered from most text to least. Reword through `label` and `description`; the `value` strings
 * are the identifiers that `CopyDensity` defines.
 */
export const copyDensityOptions: Options<CopyDensity> = [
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
      'Explanations stay, without the extra tips and tutorials.',
      'Penjelasan tetap tampil, tanpa tips dan tutorial tambahan.',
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
];

/**
 * Unlike contrast, motion can be overridden in both directions: `reduced` and `full` each win over
 * the device, and `system` defers to it.
 */
export const motionOptions: Options<MotionPreference> = [
  {
    value: 'system',
    label: system,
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
];

/**
 * The labels differ from the stored names: `subtle` reads as Calm and `hype` as Lively.
 */
export const mascotIntensityOptions: Options<MascotIntensity> = [
  {
    value: 'subtle',
    label: both('Calm', 'Tenang'),
    description: both('Barely moves', 'Nyaris diam'),
  },
  {
    value: 'normal',
    label: both('Normal', 'Biasa'),
    description: both('Reacts to what you do', 'Menanggapi yang kamu lakukan'),
  },
  {
    value: 'hype',
    label: both('Lively', 'Hidup'),
    description: both('Full reactions', 'Reaksi penuh'),
  },
];
