/*
 * Shows how many tours the ledger holds against the number offered, and opens the tours sheet on
 * tap.
 */
import { SettingValueText } from '../../../core/design/components/setting-row';
import { useWatch } from '../../../core/state/react';
import { tourLedgerProvider } from '../../../core/tours/tour-ledger';
import { EntryRow } from '../rows/entry-row';
import type { RowProps } from '../setting-entry';
import { guidedTourIds, useGuidedToursSheet } from './guided-tours-sheet';

export function GuidedToursRow({ entry }: RowProps) {
  const openGuidedToursSheet = useGuidedToursSheet();
  // Selects just the size: 2 ledger entries with five listed tours read "2 / 5", and zero is
  // styled as a placeholder.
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
