import type { ReactNode } from 'react';

import styles from './sheet-content.module.css';

/** What most sheets hold: a title, a body that scrolls, and below it the action, always in reach. */
export function SheetContent({
  title,
  footer,
  children,
}: {
  title: string;
  footer?: ReactNode;
  children: ReactNode;
}) {
  return (
    <>
      <h2 className={styles.title}>{title}</h2>
      <div className={styles.body}>{children}</div>
      {footer && <div className={styles.footer}>{footer}</div>}
    </>
  );
}
