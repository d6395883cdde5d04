import type { ReactNode } from 'react';

import { useText } from '../../text/language';
import { IconButton } from '../components/button';
import { classes } from '../components/classes';
import { closeIcon } from '../icons/catalogue';

import styles from './sheet-content.module.css';

/** What most sheets hold: a title, a body that scrolls, and below it the action, always in reach. */
export function SheetContent({
  title,
  footer,
  tall = false,
  onClose,
  children,
}: {
  title: string;
  /** Puts a cross beside the title. */
  onClose?: () => void;
  footer?: ReactNode;
  /** As high as a sheet can be, so that it stays when what is in it changes. */
  tall?: boolean;
  children: ReactNode;
}) {
  const t = useText();
  return (
    <>
      <header className={styles.header}>
        <h2 className={styles.title}>{title}</h2>
        {onClose && <IconButton icon={closeIcon} label={t('Close', 'Tutup')} onTap={onClose} />}
      </header>
      <div className={classes(styles.body, tall && styles.tall)}>{children}</div>
      {footer && <div className={styles.footer}>{footer}</div>}
    </>
  );
}
