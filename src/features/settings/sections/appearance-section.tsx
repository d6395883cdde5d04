/*
 * Turns an appearance setting entry into the row that shows and edits it. The choice between rows
 * is made by entry id. Most ids map to a generic choice or switch row that is handed a preference,
 * while the color theme and the custom palette get rows of their own because they depend on each
 * other's state or open an editor. Those two share `preferences.customPalette`: one writes it, and
 * the other reads it to explain why the chosen theme isn't showing.
 */
import type { ReactNode } from 'react';

import { Note } from '../../../core/design/components/note';
import { SettingValueText } from '../../../core/design/components/setting-row';
import {
  colorPresetByName,
  defaultPalette,
  palettePresets,
  presetOf,
} from '../../../core/models/palettes';
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { useScope } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import type { SettingEntry } from '../registry/setting-entry';
import { EntryRow } from '../rows/entry-row';
import { EnumChoiceRow, PreferenceSwitchRow } from '../rows/preference-rows';
import { useRowSaveState } from '../rows/save-state';
import {
  contrastOptions,
  copyDensityOptions,
  motionOptions,
  schemeOptions,
  themeOptions,
} from './appearance-options';
import { usePaletteEditor } from './custom-palette-editor';
import { MascotIntensityRow, mascots, MascotSwitchRow } from './mascot-rows';
import { PaletteSwatch } from './palette-swatch';

/**
 * The entry says which setting is meant, and this switch supplies the preference and options that
 * belong to it. The ids are matched as plain strings, so renaming one in the registry without
 * changing it here makes its row vanish.
 */
export function appearanceRowFor(entry: SettingEntry): ReactNode {
  const { theme, colorScheme, contrast, copyDensity, motion, celebrations } = preferences;
  switch (entry.id) {
    case 'set-theme':
      return <EnumChoiceRow entry={entry} preference={theme} options={themeOptions} />;
    case 'set-color-theme':
      return <ColorThemeRow entry={entry} />;
    case 'set-palette':
      return <CustomPaletteRow entry={entry} />;
    case 'set-scheme':
      return <EnumChoiceRow entry={entry} preference={colorScheme} options={schemeOptions} />;
    case 'set-contrast':
      return <EnumChoiceRow entry={entry} preference={contrast} options={contrastOptions} />;
    case 'set-copy-density':
      return <EnumChoiceRow entry={entry} preference={copyDensity} options={copyDensityOptions} />;
    case 'set-motion':
      return <EnumChoiceRow entry={entry} preference={motion} options={motionOptions} />;
    case 'set-celebrations':
      return <PreferenceSwitchRow entry={entry} preference={celebrations} />;
    case 'set-mascot':
      return <EnumChoiceRow entry={entry} preference={preferences.mascot} options={mascots} />;
    case 'set-mascot-enabled':
      return <MascotSwitchRow entry={entry} preference={preferences.mascotEnabled} />;
    case 'set-mascot-intensity':
      return <MascotIntensityRow entry={entry} />;
    case 'set-mascot-memes':
      return <MascotSwitchRow entry={entry} preference={preferences.mascotMemes} />;
    // An id that isn't handled renders nothing instead of throwing.
    default:
      return null;
  }
}

/**
 * Built once at module load from the preset map, in the map's insertion order. Preset titles are
 * names and aren't translated, so `both` gets the same string twice.
 */
const palettes = [...palettePresets.values()].map((preset) => ({
  value: preset.id,
  label: both(preset.title, preset.title),
  description: both(preset.nativeTitle, preset.nativeTitle),
  leading: <PaletteSwatch palette={preset} />,
}));

/**
 * Choosing a preset stays possible while a custom palette is active. The hint then tells the
 * person why the choice has no visible effect yet.
 */
function ColorThemeRow({ entry }: { entry: SettingEntry }) {
  const t = useText();
  const hasOwnPalette = usePreference(preferences.customPalette) !== null;
  // The preference holds a name, not a palette. A name that matches no preset falls back to
  // `defaultPalette`, so the swatch has something to draw.
  const preset = colorPresetByName(usePreference(preferences.colorPreset)) ?? defaultPalette;
  return (
    <EnumChoiceRow
      entry={entry}
      preference={preferences.colorPreset}
      options={palettes}
      sample={<PaletteSwatch palette={preset} />}
      hint={
        hasOwnPalette && (
          <Note>
            {t(
              'Your own palette is in use. This theme shows again once you go back to the preset.',
              'Palet racikanmu sedang dipakai. Tema ini tampil lagi saat kamu kembali ke palet bawaan.',
            )}
          </Note>
        )
      }
    />
  );
}

function CustomPaletteRow({ entry }: { entry: SettingEntry }) {
  const t = useText();
  const scope = useScope();
  const openPalettePicker = usePaletteEditor();
  const palette = usePreference(preferences.customPalette);
  // `isLocked` is taken out because it decides whether the row can be tapped; the remaining save
  // state is passed on to `EntryRow` as props.
  const { isLocked, ...state } = useRowSaveState(entry);
  const edit = async () => {
    const result = await openPalettePicker(palette);
    const settings = scope.control(settingsSyncControllerProvider);
    // Two kinds of "nothing" must stay apart. Without a result the sheet was left unanswered and
    // nothing is written. A result whose `palette` is null is a real answer and is written, which
    // clears the custom palette. Testing `result.palette` here would break going back to the
    // preset.
    if (result) settings.writeSyncedPreference(result.palette, preferences.customPalette);
  };
  return (
    <EntryRow
      entry={entry}
      {...state}
      onTap={isLocked ? undefined : () => void edit()}
      control={
        palette ? (
          <>
            <PaletteSwatch palette={presetOf(palette)} />
            <SettingValueText text="" />
          </>
        ) : (
          <SettingValueText text={t('Not set', 'Belum diatur')} placeholder />
        )
      }
    />
  );
}
