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
  const [visited, visit] = useState<ReadonlySet<number>>(new Set([current]));
  if (!visited.has(current)) visit(new Set([...visited, current]));
  const isReady = (index: number) => visited.has(index) || Math.abs(index - current) === 1;
  return (
    <div ref={box} className={styles.pages} onPointerDown={hold}>
      {Array.from({ length: pageCount }, (_, index) => index)
        .filter(isReady)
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
