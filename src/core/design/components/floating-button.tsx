import type { ReactNode } from 'react';

import type { IconSource } from '../icons/icon';
import { useRoomBelowNotices } from '../overlay/room-below-notices';
import { Button } from './button';

import styles from './floating-button.module.css';

/** The main action of a list, always in reach at its lower corner. Leave 80 pixels free below the list. */
export function FloatingButton({
  icon,
  onTap,
  children,
}: {
  icon: IconSource;
  onTap: () => void;
  children: ReactNode;
}) {
  useRoomBelowNotices(64);
  return (
    <div className={styles.place}>
      <Button icon={icon} onTap={onTap}>
        {children}
      </Button>
    </div>
  );
}
