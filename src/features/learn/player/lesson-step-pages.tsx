import { Activity, useState, type ReactNode } from 'react';

import { usePaging, type Paging } from './step-paging';

import styles from './lesson-player.module.css';

interface LessonStepPagesProps extends Paging {
  readonly page: (index: number) => ReactNode;
}

/**
 * The steps, side by side. The next one is made ready while the learner reads, and those behind keep
 * their answers; but only what can be seen runs.
 */
export function LessonStepPages({ page, ...paging }: LessonStepPagesProps) {
  const { current, pageCount } = paging;
  const { box, shown, hold } = usePaging(paging);
  const [ready, prepare] = useState<ReadonlySet<number>>(new Set());
  // Not while a page turns: that would hold up its frames.
  const wanted = shown.beside === null ? [current, current + 1, current - 1] : [current];
  if (wanted.some((index) => !ready.has(index))) prepare(new Set([...ready, ...wanted]));
  return (
    <div ref={box} className={styles.pages} onPointerDown={hold}>
      {Array.from({ length: pageCount }, (_, index) => index)
        .filter((index) => ready.has(index))
        .map((index) => (
          <Activity
            key={index}
            mode={index === shown.at || index === shown.beside ? 'visible' : 'hidden'}
          >
            <div data-step={index} className={styles.page} inert={index !== current}>
              {page(index)}
            </div>
          </Activity>
        ))}
    </div>
  );
}
