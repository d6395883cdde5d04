import type { ReactNode } from 'react';

import styles from './pieces.module.css';

/** What stands under one heading of a page. */
export const JukuSection = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className={styles.section}>
    <h2>{title}</h2>
    {children}
  </section>
);
