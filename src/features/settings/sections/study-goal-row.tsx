import { SettingValueText } from '../../../core/design/components/setting-row';
import { LearningGoal } from '../../../core/models/learning-goal';
import { settingsBootstrapControllerProvider } from '../../../core/settings/account-settings';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { learningGoalTitles } from '../../../core/text/learning-goals';
import { EntryRow } from '../rows/entry-row';
import type { RowProps } from '../setting-entry';
import { notSet } from './account-facts';

interface StudyGoalRowProps extends RowProps {
  /** What the account calls it. */
  readonly field: 'learningGoal' | 'dailyGoal' | 'pace';
}

/** What the account knows and this page does not change. */
export function StudyGoalRow({ entry, field }: StudyGoalRowProps) {
  const t = useText();
  const value = useWatch(
    settingsBootstrapControllerProvider,
    ({ known }) => known?.value.settings?.get(field) ?? null,
  );
  const goal = field === 'learningGoal' ? LearningGoal.fromWire(value) : null;
  const plain = typeof value === 'string' || typeof value === 'number' ? `${value}` : null;
  const text = goal ? t(learningGoalTitles[goal]) : plain;
  return (
    <EntryRow
      entry={entry}
      control={<SettingValueText text={text ?? t(notSet)} placeholder={text === null} />}
    />
  );
}
