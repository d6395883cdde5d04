/*
 * Shows a preference with a fixed set of values as a row that opens an option sheet. The value and
 * the means to write it come from useChoice, the pick comes from useOptionSheet, and EntryRow
 * draws the result.
 */
import type { ReactNode } from 'react';

import type { Preference } from '../../../core/preferences/preference';
import { useText, type Both } from '../../../core/text/language';
import { EntryRow } from './entry-row';
import { useOptionSheet, type ChoiceOption } from './option-sheet';
import { preferenceRow, useChoice, type PreferenceRow } from './preference-row';
import { Value } from './value';

/**
 * NoInfer makes the preference alone fix T, so an option value the preference does not know is a
 * type error. Call this outside rendering: each call makes a new component type, which React would
 * mount afresh.
 */
export const choiceRow = <T extends string>(
  preference: Preference<T>,
  options: readonly ChoiceOption<NoInfer<T>>[],
) => preferenceRow(preference, (row) => <EnumChoiceRow {...row} options={options} />);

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
  const chosen = options.find((option) => option.value === value);
  const pick = async () => {
    // Gives undefined when the sheet is left without a pick, and then nothing is written.
    const next = await choose({ title, subtitle: sheetNote, options, selected: value });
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
          <Value text={chosen && t(chosen.label)} />
        </>
      }
    />
  );
}
