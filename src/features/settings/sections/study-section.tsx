import type { ReactNode } from 'react';

import { SettingValueText } from '../../../core/design/components/setting-row';
import { LearningGoal } from '../../../core/models/learning-goal';
import { preferences } from '../../../core/preferences/definitions';
import { settingsBootstrapControllerProvider } from '../../../core/settings/account-settings';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { learningGoalTitles } from '../../../core/text/learning-goals';
import { tourLedgerProvider } from '../../../core/tours/tour-ledger';
import type { SettingEntry } from '../registry/setting-entry';
import { EntryRow } from '../rows/entry-row';
import { EnumChoiceRow, PreferenceSwitchRow } from '../rows/preference-rows';
import { notSet } from './account-facts';
import { guidedTourIds, useGuidedToursSheet } from './guided-tours-sheet';
import { furiganaModeOptions, grammarInputOptions, readingDisplayOptions } from './study-options';

export function studyRowFor(entry: SettingEntry): ReactNode {
  const { furigana, readingDisplay, grammarInput, audioRecall } = preferences;
  switch (entry.id) {
    case 'set-learning-goal':
      return <StudyGoalRow entry={entry} field="learningGoal" />;
    case 'set-daily-goal':
      return <StudyGoalRow entry={entry} field="dailyGoal" />;
    case 'set-pace':
      return <StudyGoalRow entry={entry} field="pace" />;
    case 'set-furigana':
      return <EnumChoiceRow entry={entry} preference={furigana} options={furiganaModeOptions} />;
    case 'set-reading-display':
      return (
        <EnumChoiceRow entry={entry} preference={readingDisplay} options={readingDisplayOptions} />
      );
    case 'set-grammar-input':
      return (
        <EnumChoiceRow entry={entry} preference={grammarInput} options={grammarInputOptions} />
      );
    case 'set-audio-recall':
      return <PreferenceSwitchRow entry={entry} preference={audioRecall} />;
    case 'set-tours':
      return <GuidedToursRow entry={entry} />;
    default:
      return null;
  }
}

interface StudyGoalRowProps {
  readonly entry: SettingEntry;
  /** What the account calls it. */
  readonly field: 'learningGoal' | 'dailyGoal' | 'pace';
}

/** What the account knows and this page does not change. */
function StudyGoalRow({ entry, field }: StudyGoalRowProps) {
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

function GuidedToursRow({ entry }: { entry: SettingEntry }) {
  const openGuidedToursSheet = useGuidedToursSheet();
  const count = useWatch(tourLedgerProvider, (tours) => tours.size);
  return (
    <EntryRow
      entry={entry}
      control={
        <SettingValueText text={`${count} / ${guidedTourIds.length}`} placeholder={count === 0} />
      }
      onTap={() => void openGuidedToursSheet()}
    />
  );
}
