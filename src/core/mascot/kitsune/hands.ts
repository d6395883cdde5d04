import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { darkFur, deepOrange } from './colors';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M30.5,44.5C26,46.5 23.4,53 24.4,59.5C25,64.5 26.6,69.2 29.4,69.4C32.4,69.6 33.6,65.4 33.2,60.5C32.8,54.5 32.6,48.5 30.5,44.5Z',
      darkFur,
    ),
  ],
  grumpy: [
    fillShape(
      'M73.5,48C74.8,56 71,63.5 63,65.5C55,67.4 45.4,67 39.5,65C36.6,63.9 37.2,60.2 40.2,60.2C46.6,60.4 54.6,60 60,58C64.6,56.3 67,52.6 66.5,47.5C66.36,44.5 72.8,44.2 73.5,48Z',
      deepOrange,
    ),
    fillShape(
      'M26.5,50C25.2,58 29,65.5 37,67.5C45,69.4 54.6,69 60.5,67C63.4,65.9 62.8,62.2 59.8,62.2C53.4,62.4 45.4,62 40,60C35.4,58.3 33,54.6 33.5,49.5C33.64,46.5 27.2,46.2 26.5,50Z',
      darkFur,
    ),
  ],
};
