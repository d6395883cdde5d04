/*
 * Turns an audio setting entry into its row, chosen by entry id. Sound effects are the special
 * case: one entry yields two rows, a switch and a volume slider that depends on it. The note for
 * the foot of the section is exported separately, because it belongs to no single entry.
 */
import type { ReactNode } from 'react';

import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { both } from '../../../core/text/language';
import type { SettingEntry } from '../registry/setting-entry';
import { PreferenceSwitchRow, SliderSettingRow } from '../rows/preference-rows';

export function audioRowFor(entry: SettingEntry): ReactNode {
  const { ttsRate, audioAutoplay } = preferences;
  switch (entry.id) {
    case 'set-sound':
      return <SoundRows entry={entry} />;
    case 'set-tts-rate':
      // Speech speed is a percentage, limited here to 50 through 150.
      return <SliderSettingRow entry={entry} preference={ttsRate} min={50} max={150} unit="%" />;
    case 'set-audio-autoplay':
      return <PreferenceSwitchRow entry={entry} preference={audioAutoplay} />;
    default:
      return null;
  }
}

/** Said below the section's card. */
export const audioNote = both(
  "Japanese audio plays at your phone's media volume. The Volume slider above is for sound effects only.",
  'Audio bahasa Jepang mengikuti volume media ponselmu. Penggeser Volume di atas hanya untuk efek suara.',
);

/**
 * Both rows come from the same entry. The slider gets a copy with its own title, description and
 * preference, while the other fields, the id included, stay those of the sound switch.
 */
function SoundRows({ entry }: { entry: SettingEntry }) {
  const { sfxEnabled, sfxVolume } = preferences;
  // Subscribing here makes the slider change its availability as soon as the switch is flipped.
  // `unavailable` takes the reason to show, and null means the slider can be used.
  const isOn = usePreference(sfxEnabled);
  return (
    <>
      <PreferenceSwitchRow entry={entry} preference={sfxEnabled} />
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
 * Declared below the component that uses it, which works because `SoundRows` reads it while
 * rendering, after the module has loaded.
 */
const volume = both('Volume', 'Volume');
const soundsAreOff = both(
  'Sound effects are off. Turn them on to set the volume.',
  'Efek suara sedang mati. Nyalakan dulu untuk mengatur volumenya.',
);
