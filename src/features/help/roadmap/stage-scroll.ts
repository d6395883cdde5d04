import { useEffect, useState, type RefObject } from 'react';

import { scrollBehavior } from '../../../core/design/motion/scroll-behavior';
import { usePageShown } from '../../../core/router/context';

/** Which column a row of them shows at its left; null when all of them are in sight. */
function shownColumn(
  { scrollLeft, scrollWidth, clientWidth }: Element,
  stride: number,
  count: number,
): number | null {
  const end = scrollWidth - clientWidth;
  if (end <= 1) return null;
  return scrollLeft >= end - 1 ? count - 1 : Math.round(scrollLeft / stride);
}

/** Keeps the stepper in step with the columns that a narrow page scrolls sideways. */
export function useStageScroll(
  columns: RefObject<HTMLElement | null>,
): readonly [number | null, (stage: number) => void] {
  const [selectedStage, select] = useState<number | null>(0);
  const isShown = usePageShown(); // a page out of sight has no width
  useEffect(() => {
    const row = columns.current;
    if (!isShown || !row) return undefined;
    const syncStageWithScroll = () =>
      select(shownColumn(row, columnStride(row), row.children.length));
    const size = new ResizeObserver(syncStageWithScroll);
    size.observe(row);
    row.addEventListener('scroll', syncStageWithScroll, { passive: true });
    return () => {
      size.disconnect();
      row.removeEventListener('scroll', syncStageWithScroll);
    };
  }, [columns, isShown]);
  const selectStage = (stage: number) => {
    const row = columns.current;
    row?.scrollTo({ left: stage * columnStride(row), behavior: scrollBehavior() });
  };
  return [selectedStage, selectStage];
}

/** From one column to the next, with the gap between them. */
function columnStride(row: Element): number {
  const [first, second] = row.children;
  if (!first || !second) return 1;
  return second.getBoundingClientRect().left - first.getBoundingClientRect().left;
}
