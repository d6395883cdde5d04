import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { darkFur, deepOrange } from './colors';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M30.5 44.5c-4.5 2-7.1 8.5-6.1 15 .6 5 2.2 9.7 5 9.9 3 .2 4.2-4 3.8-8.9-.4-6-.6-12-2.7-16z',
      darkFur,
    ),
  ],
  grumpy: [
    fillShape(
      'M73.5 48c1.3 8-2.5 15.5-10.5 17.5-8 1.9-17.6 1.5-23.5-.5-2.9-1.1-2.3-4.8.7-4.8 6.4.2 14.4-.2 19.8-2.2 4.6-1.7 7-5.4 6.5-10.5-.1-3 6.3-3.3 7 .5z',
      deepOrange,
    ),
    fillShape(
      'M26.5 50c-1.3 8 2.5 15.5 10.5 17.5 8 1.9 17.6 1.5 23.5-.5 2.9-1.1 2.3-4.8-.7-4.8-6.4.2-14.4-.2-19.8-2.2-4.6-1.7-7-5.4-6.5-10.5.1-3-6.3-3.3-7 .5z',
      darkFur,
    ),
  ],
};
