import type { ReactNode } from 'react';

import styles from './gallery.module.css';

/** A family of components. */
export function Chapter({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section id={idOf(title)} className={styles.chapter}>
      <h2>{title}</h2>
      {children}
    </section>
  );
}

export const idOf = (title: string): string => title.toLowerCase().replaceAll(/\W+/g, '-');

/** One component in its states, and when to use it. */
export function Example({
  name,
  use,
  row = false,
  children,
}: {
  name: string;
  use: string;
  /** Side by side instead of one below the other. */
  row?: boolean;
  children: ReactNode;
}) {
  return (
    <article className={styles.example}>
      <h3>{name}</h3>
      <p>{use}</p>
      <div className={row ? styles.row : styles.stack}>{children}</div>
    </article>
  );
}
