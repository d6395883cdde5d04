import { useDeferredValue, useState, type ReactNode } from 'react';

import { useArrowKeys } from './arrow-keys';
import { StepBoundary } from './step-boundary';
import { useStepFocus } from './step-focus';
import { usePaging, type Paging } from './step-paging';

import styles from './lesson-player.module.css';

interface LessonStepPagesProps extends Paging {
  readonly page: (index: number) => ReactNode;
}

/**
 * The steps, side by side. While the learner reads, those beside are drawn out of sight, so that a turn
 * only has to move them. One that was left is drawn anew: who comes back begins it again.
 */
export function LessonStepPages({ page, ...paging }: LessonStepPagesProps) {
  const { current, pageCount } = paging;
  const { box, shown, hold } = usePaging(paging);
  useArrowKeys(paging);
  useStepFocus(box, current);
  const [way, walk] = useState([shown.at]);
  if (shown.beside === null && way.at(-1) !== shown.at) walk([...way, shown.at]);
  // These follow when there is time: drawing would hold up the frames.
  const walked = useDeferredValue(way);
  const middle = walked.at(-1) ?? shown.at;
  const first = useDeferredValue(middle - 1, middle);
  const last = useDeferredValue(Math.min(middle + 1, pageCount - 1), middle);
  const isDrawn = (index: number) =>
    index === shown.at || index === shown.beside || (first <= index && index <= last);
  const timesLeft = (index: number) => walked.slice(0, -1).filter((step) => step === index).length;
  return (
    <div ref={box} className={styles.pages} onPointerDown={hold}>
      {Array.from({ length: pageCount }, (_, index) => index)
        .filter(isDrawn)
        .map((index) => (
          <div
            key={`${index} ${timesLeft(index)}`}
            data-step={index}
            className={styles.page}
            inert={index !== current}
          >
            <StepBoundary isCurrent={index === current}>{page(index)}</StepBoundary>
          </div>
        ))}
    </div>
  );
}
