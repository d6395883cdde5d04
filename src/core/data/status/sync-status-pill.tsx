import { classes } from '../../design/components/classes';
import { Pressable } from '../../design/components/pressable';
import { Spinner } from '../../design/components/spinner';
import { chevronRightIcon, scheduleSendIcon, warningIcon } from '../../design/icons/catalogue';
import { Icon } from '../../design/icons/icon';
import { useRootLength } from '../../design/root-length';
import { useText } from '../../text/language';
import { syncStatusOf, type SyncStatusSnapshot } from '../sync/sync-status';
import { statusTextOf } from './status-copy';

import styles from './sync-status-pill.module.css';

/** Floats over a page as long as something is on its way or could not be sent. */
export function SyncStatusPill({
  snapshot,
  onOpen,
}: {
  /** None where the navigation is hidden, so that nothing disturbs a session. */
  snapshot: SyncStatusSnapshot | null;
  onOpen: () => void;
}) {
  const t = useText();
  const status = syncStatusOf(snapshot);
  // What stays may not cover the end of a page for days.
  const stays = status.is !== 'synced' && status.is !== 'sending';
  useRootLength('--below-pages', stays ? 60 : null);
  if (status.is === 'synced') return null;
  const icon = status.is === 'failed' ? warningIcon : scheduleSendIcon;
  return (
    <div className={styles.place}>
      <Pressable className={classes(styles.pill, styles[status.is])} onTap={onOpen}>
        {status.is === 'sending' ? <Spinner size={18} /> : <Icon of={icon} size={20} />}
        <span className={styles.text}>{t(statusTextOf(status))}</span>
        <Icon of={chevronRightIcon} size={18} />
      </Pressable>
    </div>
  );
}
