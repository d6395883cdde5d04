import { Button } from '../../../core/design/components/button';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useText } from '../../../core/text/language';
import { EntryRow } from '../rows/entry-row';
import type { RowProps, SettingEntry } from '../setting-entry';
import { useOwnDataAction, type OwnDataAction } from './use-own-data-action';

import styles from './own-data-row.module.css';

/** What an entry needs to do something with all that is kept of the learner. */
export const ownDataRow = (action: OwnDataAction): Pick<SettingEntry, 'Row' | 'isFinal'> => ({
  Row: ({ entry }) => <OwnDataRow entry={entry} action={action} />,
  isFinal: action.confirm !== undefined,
});

function OwnDataRow({ entry, action }: RowProps & { action: OwnDataAction }) {
  const t = useText();
  const isBusy = useIsBusy(entry.id);
  const act = useOwnDataAction(entry, action);
  return (
    <EntryRow
      entry={entry}
      control={
        <span className={styles.action} data-final={entry.isFinal}>
          <Button look="plain" busy={isBusy} onTap={() => void act()}>
            {t(action.label ?? entry.title)}
          </Button>
        </span>
      }
    />
  );
}
