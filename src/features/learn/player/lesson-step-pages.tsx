import { Activity, useDeferredValue, useState, type ReactNode } from 'react';

import { useArrowKeys } from './arrow-keys';
import { usePaging, type Paging } from './step-paging';

import styles from './lesson-player.module.css';

interface LessonStepPagesProps extends Paging {
  readonly page: (index: number) => ReactNode;
}

/**
 * The steps, side by side. While the learner reads, those beside are drawn out of sight, so that a turn
 * only has to move them. Those further away keep their answers.
 */
export function LessonStepPages({ page, ...paging }: LessonStepPagesProps) {
  const { current, pageCount } = paging;
  const { box, shown, hold } = usePaging(paging);
  useArrowKeys(paging);
  // It follows only once a page has turned: drawing would hold up the frames.
  const [middle, moveMiddle] = useState(shown.at);
  if (shown.beside === null && middle !== shown.at) moveMiddle(shown.at);
  const first = useDeferredValue(middle - 1, middle);
  const last = useDeferredValue(Math.min(middle + 1, pageCount - 1), middle);
  const isDrawn = (index: number) =>
    index === shown.at || index === shown.beside || (first <= index && index <= last);
  const [kept, keep] = useState<ReadonlySet<number>>(new Set());
  const indices = Array.from({ length: pageCount }, (_, index) => index);
  const added = indices.filter((index) => isDrawn(index) && !kept.has(index));
  if (added.length > 0) keep(new Set([...kept, ...added]));
  return (
    <div ref={box} className={styles.pages} onPointerDown={hold}>
      {indices
        .filter((index) => kept.has(index))
        .map((index) => (
          <Activity key={index} mode={isDrawn(index) ? 'visible' : 'hidden'}>
            <div data-step={index} className={styles.page} inert={index !== current}>
              {page(index)}
            </div>
          </Activity>
        ))}
    </div>
  );
}
