import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { calico, paw } from './colors';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M28 56c-6-1-10.2-5.4-10.5-11-.7-4.4-.1-8.8 2.7-9.6 3.4-1.5 6 1.5 6.6 5.2.7 5.4 2 10.4 1.2 15.4z',
      calico,
    ),
  ],
  grumpy: [
    fillShape(
      'M74.5 50c1.5 8-2.5 15.4-11 17.5-8.1 2-18.1 1.6-24-.5-3-1.1-2.4-4.8.7-4.8 6.4.2 14.4-.2 19.8-2.2 4.6-1.7 7.2-5.4 6.9-10.5-.1-3 6.8-3.3 7.6.5z',
      paw,
    ),
    fillShape(
      'M25.5 52c-1.5 8 2.5 15.4 11 17.5 8.1 2 18.1 1.6 24-.5 3-1.1 2.4-4.8-.7-4.8-6.4.2-14.4-.2-19.8-2.2-4.6-1.7-7.2-5.4-6.9-10.5.2-3-6.8-3.3-7.6.5z',
      calico,
    ),
  ],
};
