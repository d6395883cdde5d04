import type { ReactNode } from 'react';

import { useKeyboardOpen } from '../../platform/keyboard';
import type { IconSource } from '../icons/icon';
import { useRoomBelowNotices } from '../overlay/room-below-notices';
import { Button } from './button';
import { classes } from './classes';

import styles from './floating-button.module.css';

/** The main action of a list, always in reach at its lower corner. Leave 80 pixels free below the list. */
export function FloatingButton({
  icon,
  busy = false,
  onTap,
  children,
}: {
  icon: IconSource;
  busy?: boolean;
  onTap: () => void;
  children: ReactNode;
}) {
  useRoomBelowNotices(64);
  const isTyping = useKeyboardOpen();
  return (
    <div className={classes(styles.place, isTyping && styles.aside)}>
      <Button icon={icon} busy={busy} onTap={onTap}>
        {children}
      </Button>
    </div>
  );
}
