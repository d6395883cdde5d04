import { Children, isValidElement, type ReactNode } from 'react';

import styles from './staggered-column.module.css';

/** Its children come in one after another when it is first shown. */
export function StaggeredColumn({ gap = 0, children }: { gap?: number; children: ReactNode }) {
  return (
    <div className={styles.column} style={{ gap }}>
      {Children.toArray(children).map((child, index) => (
        <StaggeredItem key={isValidElement(child) ? child.key : index} index={index}>
          {child}
        </StaggeredItem>
      ))}
    </div>
  );
}

/** Those far down would keep the learner waiting. */
const mostSteps = 8;

/** The same for one item of a list that is laid out elsewhere. */
export const StaggeredItem = ({ index, children }: { index: number; children: ReactNode }) => (
  <div className={styles.item} style={{ animationDelay: `${Math.min(index, mostSteps) * 50}ms` }}>
    {children}
  </div>
);
