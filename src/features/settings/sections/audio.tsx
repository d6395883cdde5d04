/*
 * Declares the audio settings as a list in which each entry carries its wording and the row that
 * edits its preference. Speech speed and autoplay use the ready-made slider and switch helpers.
 * Sound effects instead name a local component, since that one entry has to show a switch and a
 * volume slider together.
 */
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { both } from '../../../core/text/language';
import {
  preferenceRow,
  PreferenceSwitchRow,
  switchRow,
  type PreferenceRow,
} from '../rows/preference-row';
import { sliderRow, SliderSettingRow } from '../rows/slider-row';
import type { SettingEntry } from '../setting-entry';

/**
 * Volume has no entry of its own, so the sound entry lists it as a keyword to keep the word
 * attached to the row where the slider is found. `SoundRows` can be named here before its
 * definition because function declarations are hoisted; turned into a `const` arrow function below
 * this list, it would throw when the module loads.
 */
export const audioSettings: readonly SettingEntry[] = [
  {
    id: 'set-sound',
    title: both('Sound effects', 'Efek suara'),
    description: both(
      'Short sounds for answers, rewards and celebrations across the app.',
      'Bunyi singkat untuk jawaban, hadiah dan perayaan di seluruh aplikasi.',
    ),
    keywords: [both('Volume', 'Volume')],
    ...preferenceRow(preferences.sfxEnabled, SoundRows),
  },
  {
    id: 'set-tts-rate',
    title: both('Speech speed', 'Kecepatan ucapan'),
    description: both(
      "Changes how fast all Japanese audio plays. A voice that's slow to begin with stays slower than the rest.",
      'Mengubah kecepatan semua audio Jepang. Suara yang sejak awal pelan tetap lebih pelan dari yang lain.',
    ),
    ...sliderRow(preferences.ttsRate, { min: 50, max: 150, unit: '%' }),
  },
  {
    id: 'set-audio-autoplay',
    title: both('Play audio automatically', 'Putar audio otomatis'),
    description: both(
      'Listening questions play as soon as they appear, in lessons, word practice and reviews.',
      'Soal menyimak langsung berbunyi saat muncul, di pelajaran, latihan kosakata, dan review.',
    ),
    ...switchRow(preferences.audioAutoplay),
  },
];

/**
 * The on/off preference arrives as a prop, bound in the list above, while the volume preference is
 * fetched directly because the entry knows only one. With sound on, `unavailable` is null and the
 * slider works from 0 to 100; with it off, the slider receives the sentence that says why.
 */
function SoundRows({ entry, preference }: PreferenceRow<boolean>) {
  const { sfxVolume } = preferences;
  const isOn = usePreference(preference);
  return (
    <>
      <PreferenceSwitchRow entry={entry} preference={preference} />
      <SliderSettingRow
        entry={{ ...entry, title: volume, description: both('', ''), preference: sfxVolume }}
        preference={sfxVolume}
        min={0}
        max={100}
        unavailable={isOn ? null : soundsAreOff}
      />
    </>
  );
}

/**
 * These constants are read at render time only, so they may stand below the list. Using them
 * inside the list itself would fail, as it is evaluated before this line.
 */
const volume = both('Volume', 'Volume');
const soundsAreOff = both(
  'Sound effects are off. Turn them on to set the volume.',
  'Efek suara sedang mati. Nyalakan dulu untuk mengatur volumenya.',
);
