import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { calico, paw } from './colors';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M28,56C22,55 17.8,50.6 17.5,45C16.79,40.6 17.39,36.2 20.2,35.4C23.6,33.94 26.2,36.92 26.8,40.6C27.46,46 28.8,51 28,56Z',
      calico,
    ),
  ],
  grumpy: [
    fillShape(
      'M74.5,50C75.99,58 72.04,65.44 63.5,67.5C55.4,69.45 45.4,69.06 39.5,67C36.54,65.9 37.14,62.2 40.2,62.2C46.6,62.4 54.6,62 60,60C64.6,58.3 67.2,54.6 66.9,49.5C66.75,46.5 73.74,46.2 74.5,50Z',
      paw,
    ),
    fillShape(
      'M25.5,52C24.01,60 27.96,67.44 36.5,69.5C44.6,71.45 54.6,71.06 60.5,69C63.46,67.9 62.86,64.2 59.8,64.2C53.4,64.4 45.4,64 40,62C35.4,60.3 32.8,56.6 33.1,51.5C33.25,48.5 26.26,48.2 25.5,52Z',
      calico,
    ),
  ],
};
