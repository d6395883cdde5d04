/*
 * Lets the learner pick a JLPT level from a sheet. The current level comes from
 * `ownLevelProvider`, while a change goes out through the level sync controller, whose state also
 * supplies the row's save status.
 */
import { ownLevelProvider } from '../../../core/account/chosen-level';
import { SettingValueText } from '../../../core/design/components/setting-row';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { levelSyncControllerProvider } from '../../../core/settings/level-sync';
import { useNotifier, useWatch } from '../../../core/state/react';
import { both } from '../../../core/text/language';
import { levelAbouts } from '../../../core/text/level-abouts';
import { EntryRow } from '../rows/entry-row';
import { useOptionSheet, type ChoiceOption } from '../rows/option-sheet';
import { useSaveStateView } from '../rows/save-state';
import type { RowProps } from '../setting-entry';

/**
 * The wire name serves as the label in both languages; only the description comes from translated
 * text.
 */
const options = JlptLevel.members.map((value): ChoiceOption<JlptLevel> => {
  const name = JlptLevel.wire[value];
  return { value, label: both(name, name), description: levelAbouts[value] };
});

export function LevelRow({ entry }: RowProps) {
  const choose = useOptionSheet();
  const [save, levels] = useNotifier(levelSyncControllerProvider);
  const state = useSaveStateView(save);
  const level = useWatch(ownLevelProvider);
  const pick = async () => {
    const next = await choose({ title: entry.title, options, selected: level });
    // Undefined means nothing was picked. Choosing the level already in use is also ignored, so
    // neither case starts a change.
    if (next !== undefined && next !== level) levels.changeLevel(next);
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
