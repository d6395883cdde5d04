import type { ReactNode } from 'react';

import styles from './legend.module.css';

/** What the marks on the words of an attempt mean. */
export const Legend = ({ of }: { of: readonly { mark: ReactNode; means: string }[] }) => (
  <ul className={styles.legend}>
    {of.map(({ mark, means }) => (
      <li key={means}>
        <span aria-hidden="true">{mark}</span>
        {means}
      </li>
    ))}
  </ul>
);
