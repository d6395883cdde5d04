import { LearningGoal } from '../../../core/models/learning-goal';
import { useText } from '../../../core/text/language';
import { learningGoalTitles } from '../../../core/text/learning-goals';
import { MissingValue, useAccountInfo } from '../rows/account-info';
import { EntryRow } from '../rows/entry-row';
import { Value } from '../rows/value';
import type { RowProps } from '../setting-entry';

interface StudyGoalRowProps extends RowProps {
  /** What the account calls it. */
  readonly field: 'learningGoal' | 'dailyGoal' | 'pace';
}

/** What the account knows and this page does not change. */
export function StudyGoalRow({ entry, field }: StudyGoalRowProps) {
  const t = useText();
  const settings = useAccountInfo((told) => told.settings);
  if (!settings) return <EntryRow entry={entry} control={<MissingValue />} />;
  const value = settings.get(field);
  const goal = field === 'learningGoal' ? LearningGoal.fromWire(value) : null;
  const plain = typeof value === 'string' || typeof value === 'number' ? `${value}` : null;
  const text = goal ? t(learningGoalTitles[goal]) : plain;
  return <EntryRow entry={entry} control={<Value text={text} />} />;
}
