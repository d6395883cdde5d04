import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { darkFur, deepBrown } from './colors';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M26.5 47c-5 2.5-7.9 9-7.3 15.5.6 4.7 2.8 8.1 5.8 8.1 3.2 0 4.8-4 4.4-9.1-.4-5.5-1-11-2.9-14.5z',
      darkFur,
    ),
  ],
  grumpy: [
    fillShape(
      'M76 50c1.4 8.4-3 16-11.5 18-8.5 2-19.1 1.5-25.5-.6-3-1.1-2.4-5 .8-5 6.6.2 15.8-.2 21.6-2.2 4.8-1.7 7.6-5.4 7.2-10.8-.2-3 6.7-3.2 7.4.6z',
      deepBrown,
    ),
    fillShape(
      'M24 52c-1.4 8.4 3 16 11.5 18 8.5 2 19.1 1.5 25.5-.6 3-1.1 2.4-5-.8-5-6.6.2-15.8-.2-21.6-2.2-4.8-1.7-7.6-5.4-7.2-10.8.2-3-6.7-3.2-7.4.6z',
      darkFur,
    ),
  ],
};
