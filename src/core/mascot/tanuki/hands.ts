import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { darkFur, deepBrown } from './colors';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M26.5,47C21.5,49.5 18.6,56 19.2,62.5C19.8,67.2 22,70.6 25,70.6C28.2,70.6 29.8,66.6 29.4,61.5C29,56 28.4,50.5 26.5,47Z',
      darkFur,
    ),
  ],
  grumpy: [
    fillShape(
      'M76,50C77.4,58.4 73,66 64.5,68C56,70 45.4,69.5 39,67.4C36,66.3 36.6,62.4 39.8,62.4C46.4,62.6 55.6,62.2 61.4,60.2C66.2,58.5 69,54.8 68.6,49.4C68.45,46.4 75.26,46.2 76,50Z',
      deepBrown,
    ),
    fillShape(
      'M24,52C22.6,60.4 27,68 35.5,70C44,72 54.6,71.5 61,69.4C64,68.3 63.4,64.4 60.2,64.4C53.6,64.6 44.4,64.2 38.6,62.2C33.8,60.5 31,56.8 31.4,51.4C31.55,48.4 24.74,48.2 24,52Z',
      darkFur,
    ),
  ],
};
