import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { calico, paw } from './colors';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M28,56c-6-1-10.2-5.4-10.5-11-.71-4.4-.11-8.8,2.7-9.6,3.4-1.46,6,1.52,6.6,5.2,.66,5.4,2,10.4,1.2,15.4z',
      calico,
    ),
  ],
  grumpy: [
    fillShape(
      'M74.5,50c1.49,8-2.46,15.44-11,17.5-8.1,1.95-18.1,1.56-24-.5-2.96-1.1-2.36-4.8,.7-4.8,6.4,.2,14.4-.2,19.8-2.2,4.6-1.7,7.2-5.4,6.9-10.5-.15-3,6.84-3.3,7.6,.5z',
      paw,
    ),
    fillShape(
      'M25.5,52c-1.49,8,2.46,15.44,11,17.5,8.1,1.95,18.1,1.56,24-.5,2.96-1.1,2.36-4.8-.7-4.8-6.4,.2-14.4-.2-19.8-2.2-4.6-1.7-7.2-5.4-6.9-10.5,.15-3-6.84-3.3-7.6,.5z',
      calico,
    ),
  ],
};
