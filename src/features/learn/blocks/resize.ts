import { flushSync } from 'react-dom';

import { cssCurve } from '../../../core/design/motion/curves';
import type { MotionToken } from '../../../core/design/motion/motion';

/** Makes a change that gives the box another height, and lets it grow or shrink to it. */
export function resize(
  box: HTMLElement | null,
  { duration, curve }: MotionToken,
  change: () => void,
): void {
  const before = box?.offsetHeight ?? 0;
  flushSync(change);
  const heights = [before, box?.offsetHeight ?? 0].map((height) => `${height}px`);
  const timing = { duration, easing: cssCurve(curve) };
  box?.animate({ height: heights, overflow: ['clip', 'clip'] }, timing);
}
