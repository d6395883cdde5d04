import { useLayoutEffect, type ReactNode } from 'react';

import { usePageShown } from '../../router/context';
import type { IconSource } from '../icons/icon';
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
  const isShown = usePageShown();
  // Notices stand above it.
  useLayoutEffect(() => {
    if (!isShown) return;
    const { style } = document.documentElement;
    style.setProperty('--below-notices', '64px');
    return () => void style.removeProperty('--below-notices');
  }, [isShown]);
  return (
    <div className={styles.place}>
      <Button icon={icon} onTap={onTap}>
        {children}
      </Button>
    </div>
  );
}
