import type { FaceVariants } from '../rig';
import { fillShape, ovalPath, strokeShape } from '../shapes';
import { robeCream, sleeveBeige, tenguRed } from './colors';

/** Drawn once more as a line, which parts it from the arm behind. */
const front =
  'M26.5 51c-1.5 8 2.5 15.5 11 17.5 8 2 17.5 1.5 23-.5 3-1.1 2.3-4.8-.7-4.8-6.3.2-14.3-.2-19.8-2.2-4.6-1.7-7-5.4-6.7-10.5.1-3-6.1-3.3-6.8.5z';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M29 47c-4.5 2-6.4 7.5-6 13.5.4 4.9 2.4 8.1 5.4 8.5 3 .4 4.2-3 4-8-.2-5.5-1.2-10.5-3.4-14z',
      sleeveBeige,
    ),
    fillShape(ovalPath([27.8, 69.4], 6.4), tenguRed),
  ],
  grumpy: [
    fillShape(
      'M73.5 49c1.5 8-2.5 15.5-11 17.5-8 2-17.5 1.5-23-.5-3-1.1-2.3-4.8.7-4.8 6.3.2 14.3-.2 19.8-2.2 4.6-1.7 7-5.4 6.7-10.5-.1-3 6.1-3.3 6.8.5z',
      sleeveBeige,
    ),
    fillShape(ovalPath([39, 63.6], 6), tenguRed),
    fillShape(front, sleeveBeige),
    strokeShape(front, robeCream, 1.1, { join: 'round' }),
    fillShape(ovalPath([61.4, 65.6], 6), tenguRed),
  ],
};
