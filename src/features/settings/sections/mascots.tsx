/*
 * Declares the mascot settings and the rows that need more than a standard control. The character
 * uses a plain choice row; the other entries pair a preference with a row defined below, which
 * receives that preference through its props. Those rows compare the learner's choice with the
 * client configuration to decide whether to disable a switch or explain a reduced level. The saved
 * choice is left alone, so it counts again once the limit goes.
 */
import { Note } from '../../../core/design/components/note';
import { MascotView } from '../../../core/mascot/mascot-view';
import { MascotCharacter, MascotIntensity } from '../../../core/models/mascot';
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { useWatch } from '../../../core/state/react';
import { clientConfigProvider } from '../../../core/system/client-config-store';
import { both, useText } from '../../../core/text/language';
import { choiceRow, EnumChoiceRow } from '../rows/choice-row';
import type { ChoiceOption } from '../rows/option-sheet';
import { preferenceRow, PreferenceSwitchRow, type PreferenceRow } from '../rows/preference-row';
import type { SettingEntry } from '../setting-entry';

/**
 * Only the first character is changed, which suits single-word names.
 */
const mascotName = (character: MascotCharacter) =>
  character.charAt(0).toUpperCase() + character.slice(1);

/**
 * Each option carries a small live preview of its character. The name is the same in both
 * languages, and the value is typed as a plain string rather than as `MascotCharacter`.
 */
const mascots = MascotCharacter.members.map((character) => ({
  value: character as string,
  label: both(mascotName(character), mascotName(character)),
  leading: <MascotView character={character} state="ambientIdle" size="sm" />,
}));

/**
 * The wording here is separate from the values: "Lively" stands for `hype`. The order of this list
 * only affects the options; the ceiling check uses the order of `MascotIntensity.members`.
 */
const intensities: readonly ChoiceOption<MascotIntensity>[] = [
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

/**
 * The row components used here are declared further down. That works because function declarations
 * are hoisted; turned into `const` arrow functions, they would be read before being set and the
 * module would fail to load.
 */
export const mascotSettings: readonly SettingEntry[] = [
  {
    id: 'set-mascot',
    title: both('Mascot companion', 'Maskot pendamping'),
    description: both(
      'Pick the character who studies alongside you.',
      'Pilih karakter yang menemanimu belajar.',
    ),
    ...choiceRow(preferences.mascot, mascots),
  },
  {
    id: 'set-mascot-enabled',
    title: both('Show the mascot', 'Tampilkan maskot'),
    description: both(
      'Turn off to hide every mascot in the app.',
      'Matikan untuk menyembunyikan semua maskot di aplikasi.',
    ),
    ...preferenceRow(preferences.mascotEnabled, MascotSwitchRow),
  },
  {
    id: 'set-mascot-intensity',
    title: both('How lively', 'Seberapa hidup'),
    description: both(
      'Keep the character, choose how much it moves.',
      'Karakternya tetap ada, kamu yang menentukan seberapa banyak ia bergerak.',
    ),
    ...preferenceRow(preferences.mascotIntensity, MascotIntensityRow),
  },
  {
    id: 'set-mascot-memes',
    title: both('Jokes', 'Candaan'),
    description: both(
      'The occasional silly pose. Off keeps the character straight-faced.',
      'Pose konyol sesekali. Kalau mati, karakternya tetap serius.',
    ),
    ...preferenceRow(preferences.mascotMemes, MascotSwitchRow),
  },
];

/** The server can switch mascots off for everybody; what the learner has chosen is kept. */
function MascotSwitchRow(row: PreferenceRow<boolean>) {
  // One component serves two switches, told apart by comparing the preference object itself. With
  // mascots on and jokes off, Show the mascot stays available and Jokes does not. With mascots
  // off, both are unavailable whatever the jokes flag says.
  const isAvailable = useWatch(clientConfigProvider, (config) => {
    const hasJokes = config['client.mascot.memesEnabled'];
    return (
      config['client.mascot.enabled'] && (hasJokes || row.preference !== preferences.mascotMemes)
    );
  });
  // The text is the reason given for a blocked switch, and null means there is no block.
  return <PreferenceSwitchRow {...row} unavailable={isAvailable ? null : switchedOff} />;
}

/**
 * Being a `const` below its user is fine here, because it is read when the row renders, after the
 * module has loaded.
 */
const switchedOff = both(
  'Switched off across Velunkora for now.',
  'Untuk sementara dimatikan di seluruh Velunkora.',
);

function MascotIntensityRow(row: PreferenceRow<MascotIntensity>) {
  const t = useText();
  const order = MascotIntensity.members;
  // Reads the learner's own choice, not one lowered to the ceiling; the comparison below needs the
  // unreduced value.
  const chosen = usePreference(row.preference);
  const ceiling = useWatch(
    clientConfigProvider,
    (config) => config['client.mascot.intensityCeiling'],
  );
  // The note appears only when the choice ranks strictly above the ceiling. For positions 2 and 1
  // it shows, for 1 and 1 it does not. All options stay in the list even under a ceiling.
  return (
    <EnumChoiceRow
      {...row}
      options={intensities}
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
