import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { darkGreen, deepGreen } from './colors';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M26.5 51c-5 2.5-7 9-6.3 15.5.6 5.1 2.8 8.1 5.8 8.1 3 0 4.2-3.8 3.8-9.1-.4-5.5-1.2-11-3.3-14.5z',
      darkGreen,
    ),
  ],
  grumpy: [
    fillShape(
      'M76.5 54c1.5 8-2.5 15.5-11.3 17.5-8.4 2-21.2 1.5-27-.5-3-1.1-2.3-4.8.7-4.8 6.5.2 16.9-.2 22.7-2.2 4.8-1.7 7.4-5.4 7.1-10.5-.2-3 7-3.3 7.8.5z',
      deepGreen,
    ),
    fillShape(
      'M23.5 56c-1.5 8 2.5 15.5 11.3 17.5 8.4 2 21.2 1.5 27-.5 3-1.1 2.3-4.8-.7-4.8-6.5.2-16.9-.2-22.7-2.2-4.8-1.7-7.4-5.4-7.1-10.5.2-3-7-3.3-7.8.5z',
      darkGreen,
    ),
  ],
};
