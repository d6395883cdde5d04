/*
 * Supplies the mascot options and the rows for the mascot switches and movement level. Both rows
 * combine a learner's preference with limits from the client configuration, and they watch that
 * configuration so a new limit redraws them. A limit only affects what the row displays: neither
 * row writes to the preference because of it.
 */
import { Note } from '../../../core/design/components/note';
import { MascotView } from '../../../core/mascot/mascot-view';
import { MascotCharacter, MascotIntensity } from '../../../core/models/mascot';
import { preferences } from '../../../core/preferences/definitions';
import type { Preference } from '../../../core/preferences/preference';
import { usePreference } from '../../../core/preferences/preferences';
import { useWatch } from '../../../core/state/react';
import { clientConfigProvider } from '../../../core/system/client-config-store';
import { both, useText } from '../../../core/text/language';
import type { SettingEntry } from '../registry/setting-entry';
import { EnumChoiceRow, PreferenceSwitchRow } from '../rows/preference-rows';
import { mascotIntensityOptions } from './appearance-options';

/**
 * Raises the first letter and leaves the rest alone, so "abc" would become "Abc".
 */
const mascotName = (character: MascotCharacter) =>
  character.charAt(0).toUpperCase() + character.slice(1);

export const mascots = MascotCharacter.members.map((character) => ({
  value: character as string,
  label: both(mascotName(character), mascotName(character)),
  leading: <MascotView character={character} state="ambientIdle" size="sm" />,
}));

/** The server can switch mascots off for everybody; what the learner has chosen is kept. */
export function MascotSwitchRow(row: { entry: SettingEntry; preference: Preference<boolean> }) {
  // The main flag must be on for either switch. The jokes flag matters only when the row holds
  // `mascotMemes`: with mascots on and jokes off, that switch is unavailable while the others stay
  // usable.
  const isAvailable = useWatch(clientConfigProvider, (config) => {
    const hasJokes = config['client.mascot.memesEnabled'];
    return (
      config['client.mascot.enabled'] && (hasJokes || row.preference !== preferences.mascotMemes)
    );
  });
  // Null stands for available. `unavailable` comes after the spread so that this result is the one
  // passed on.
  return <PreferenceSwitchRow {...row} unavailable={isAvailable ? null : switchedOff} />;
}

const switchedOff = both(
  'Switched off across Velunkora for now.',
  'Untuk sementara dimatikan di seluruh Velunkora.',
);

export function MascotIntensityRow({ entry }: { entry: SettingEntry }) {
  const t = useText();
  const order = MascotIntensity.members;
  const chosen = usePreference(preferences.mascotIntensity);
  const ceiling = useWatch(
    clientConfigProvider,
    (config) => config['client.mascot.intensityCeiling'],
  );
  // Positions in `MascotIntensity.members` act as the scale, so their order matters. A choice at
  // position 2 under a ceiling at 1 shows the note, while a choice equal to the ceiling or below
  // it shows none.
  return (
    <EnumChoiceRow
      entry={entry}
      preference={preferences.mascotIntensity}
      options={mascotIntensityOptions}
      hint={
        order.indexOf(chosen) > order.indexOf(ceiling) && (
          <Note>
            {t(
              "Toned down across Velunkora for now. Your choice applies again once that's lifted.",
              'Untuk sementara dibuat lebih tenang di seluruh Velunkora. Pilihanmu berlaku lagi setelah batas ini dicabut.',
            )}
          </Note>
        )
      }
    />
  );
}
