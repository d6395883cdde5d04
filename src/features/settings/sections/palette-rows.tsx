/*
 * Provides two rows for colours: one picks a preset theme, the other edits a palette of the
 * learner's own. They use separate preferences, so a custom palette can be in use while the chosen
 * preset stays stored. The preset row watches the custom palette to explain why its theme is not
 * showing.
 */
import { Note } from '../../../core/design/components/note';
import { SettingValueText } from '../../../core/design/components/setting-row';
import {
  colorPresetByName,
  defaultPalette,
  palettePresets,
  presetOf,
  type CustomPalette,
} from '../../../core/models/palettes';
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { useSetting } from '../../../core/settings/use-setting';
import { both, useText } from '../../../core/text/language';
import { EnumChoiceRow } from '../rows/choice-row';
import { EntryRow } from '../rows/entry-row';
import type { PreferenceRow } from '../rows/preference-row';
import { useRowSaveState } from '../rows/save-state';
import { Value } from '../rows/value';
import { usePaletteEditor } from './custom-palette-editor';
import { PaletteSwatch } from './palette-swatch';

/**
 * Built once when the module loads, in the order of the preset map. The native title serves as the
 * description in both languages.
 */
const palettes = [...palettePresets.values()].map((preset) => ({
  value: preset.id,
  label: both(preset.title, preset.title),
  description: both(preset.nativeTitle, preset.nativeTitle),
  leading: <PaletteSwatch palette={preset} />,
}));

export function ColorThemeRow(row: PreferenceRow<string>) {
  const t = useText();
  // Null means no custom palette, so any other value brings up the hint.
  const hasOwnPalette = usePreference(preferences.customPalette) !== null;
  // A stored name that matches no preset falls back to the default, so the swatch has something to
  // draw.
  const preset = colorPresetByName(usePreference(row.preference)) ?? defaultPalette;
  return (
    <EnumChoiceRow
      {...row}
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

export function CustomPaletteRow({ entry, preference }: PreferenceRow<CustomPalette | null>) {
  const openPalettePicker = usePaletteEditor();
  const [palette, write] = useSetting(preference);
  const state = useRowSaveState(entry);
  const edit = async () => {
    const result = await openPalettePicker(palette);
    // The editor's answer is wrapped in an object. No result means nothing is written, while a
    // result whose palette is null can still be written and clears the custom one.
    if (result) write(result.palette);
  };
  // A custom palette is converted with `presetOf` because the swatch is also used for presets.
  // Without one, the row shows an empty value.
  return (
    <EntryRow
      entry={entry}
      {...state}
      onTap={() => void edit()}
      control={
        palette ? (
          <>
            <PaletteSwatch palette={presetOf(palette)} />
            <SettingValueText text="" />
          </>
        ) : (
          <Value text={null} />
        )
      }
    />
  );
}
