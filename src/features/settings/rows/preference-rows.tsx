/*
 * Draws the rows that change a preference: a switch, a choice from a sheet and a slider. All of
 * them go through useChoice, which reads the value on this device, adds the save state and offers
 * a write function. A write goes to the settings sync controller, whose state then comes back to
 * the row as badge and note. When write is undefined, the row still shows its value but offers no
 * way to change it.
 */
import type { ReactNode } from 'react';

import { Note } from '../../../core/design/components/note';
import { SettingValueText } from '../../../core/design/components/setting-row';
import { Slider } from '../../../core/design/components/slider';
import { Switch } from '../../../core/design/components/switch';
import type { Preference } from '../../../core/preferences/preference';
import { usePreference } from '../../../core/preferences/preferences';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { useScope } from '../../../core/state/react';
import { useText, type Both } from '../../../core/text/language';
import type { SettingEntry } from '../registry/setting-entry';
import { EntryRow } from './entry-row';
import { useOptionSheet, type ChoiceOption } from './option-sheet';
import { useRowSaveState } from './save-state';

import styles from './preference-rows.module.css';

/**
 * The entry supplies the texts and the save key, the preference the value. Both must speak of the
 * same setting, or the badge would follow one and the control another.
 */
interface PreferenceRow<T> {
  readonly entry: SettingEntry;
  readonly preference: Preference<T>;
  /** Why it cannot be changed now. A switch then shows off, whatever was chosen. */
  readonly unavailable?: Both | null | undefined;
}

/** Gives the choice in force, and the way to make another one, which is absent while none can be saved. */
function useChoice<T>({ entry, preference, unavailable = null }: PreferenceRow<T>) {
  const t = useText();
  const scope = useScope();
  const value = usePreference(preference);
  const { badge, note, isLocked } = useRowSaveState(entry);
  // The promise is dropped on purpose: the outcome reaches the row through the controller state
  // that useRowSaveState watches.
  const write = (next: T) =>
    void scope.control(settingsSyncControllerProvider).writeSyncedPreference(next, preference);
  // A reason for being unavailable takes the place of the save note and also removes write.
  return {
    value,
    badge,
    note: unavailable ? <Note>{t(unavailable)}</Note> : note,
    write: isLocked || unavailable ? undefined : write,
  };
}

export function PreferenceSwitchRow(row: PreferenceRow<boolean>) {
  const t = useText();
  // What remains in state is the badge and the note, which go to EntryRow as they are.
  const { value, write, ...state } = useChoice(row);
  const { entry, unavailable } = row;
  return (
    <EntryRow
      entry={entry}
      {...state}
      control={<Switch label={t(entry.title)} value={value && !unavailable} onChange={write} />}
    />
  );
}

/**
 * Keeps no copy of the pick: it writes the new value and shows whatever useChoice then reads.
 */
export function EnumChoiceRow<T extends string>({
  options,
  sheetNote,
  sample,
  hint,
  ...row
}: PreferenceRow<T> & {
  readonly options: readonly ChoiceOption<T>[];
  readonly sheetNote?: Both;
  /** Shows the choice beside its name. */
  readonly sample?: ReactNode;
  /** Shown where the row has nothing more urgent to say. */
  readonly hint?: ReactNode;
}) {
  const t = useText();
  const choose = useOptionSheet();
  const { value, write, badge, note } = useChoice(row);
  const { title } = row.entry;
  // A value that matches no option leaves this undefined, and the row then reads 'Not set' in
  // placeholder style.
  const chosen = options.find((option) => option.value === value);
  const pick = async () => {
    const next = await choose({ title, subtitle: sheetNote, options, selected: value });
    // Undefined means the sheet was left without a pick. The optional call is there for the type,
    // since onTap is only set while write exists.
    if (next !== undefined) write?.(next);
  };
  return (
    <EntryRow
      entry={row.entry}
      badge={badge}
      note={note ?? hint}
      onTap={write && (() => void pick())}
      control={
        <>
          {sample}
          <SettingValueText
            text={chosen ? t(chosen.label) : t('Not set', 'Belum diatur')}
            placeholder={!chosen}
          />
        </>
      }
    />
  );
}

/**
 * The unit is joined to the number without a space: 80 with '%' reads '80%'. The step is fixed at
 * 5, so min and max should lie a multiple of 5 apart.
 */
export function SliderSettingRow({
  min,
  max,
  unit = '',
  ...row
}: PreferenceRow<number> & {
  readonly min: number;
  readonly max: number;
  readonly unit?: string;
}) {
  const t = useText();
  const { value, write, ...state } = useChoice(row);
  return (
    <EntryRow
      entry={row.entry}
      {...state}
      layout="stacked"
      control={
        <span className={styles.slider}>
          <Slider
            label={t(row.entry.title)}
            min={min}
            max={max}
            step={5}
            value={value}
            valueText={`${value}${unit}`}
            onChange={write}
          />
        </span>
      }
    />
  );
}
