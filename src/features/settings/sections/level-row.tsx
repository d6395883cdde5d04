import { ownLevelProvider } from '../../../core/account/chosen-level';
import { SettingValueText } from '../../../core/design/components/setting-row';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { useScope } from '../../../core/state/react';
import { both } from '../../../core/text/language';
import { levelAbouts } from '../../../core/text/level-abouts';
import { MissingValue, useAccountInfo } from '../rows/account-info';
import { EntryRow } from '../rows/entry-row';
import { useOptionSheet, type ChoiceOption } from '../rows/option-sheet';
import { useRowSaveState } from '../rows/save-state';
import type { RowProps } from '../setting-entry';

const options = JlptLevel.members.map((value): ChoiceOption<JlptLevel> => {
  const name = JlptLevel.wire[value];
  return { value, label: both(name, name), description: levelAbouts[value] };
});

export function LevelRow({ entry }: RowProps) {
  const scope = useScope();
  const choose = useOptionSheet();
  const state = useRowSaveState(entry);
  const settings = useAccountInfo((told) => told.settings);
  if (!settings) return <EntryRow entry={entry} control={<MissingValue />} />;
  const level = JlptLevel.fromWire(settings.get('level')) ?? 'n5';
  const pick = async () => {
    const next = await choose({ title: entry.title, options, selected: level });
    if (next === undefined || next === level) return;
    const own = scope.control(ownLevelProvider);
    const patchTo = (one: JlptLevel) => ({ level: JlptLevel.wire[one] });
    scope
      .control(settingsSyncControllerProvider)
      .stageAccountSetting(entry.id, patchTo(next), patchTo(level), (patch) =>
        own.sayOwnLevel(JlptLevel.fromWire(patch.level) ?? level),
      );
    own.sayOwnLevel(next);
  };
  return (
    <EntryRow
      entry={entry}
      {...state}
      control={<SettingValueText text={JlptLevel.wire[level]} />}
      onTap={() => void pick()}
    />
  );
}
