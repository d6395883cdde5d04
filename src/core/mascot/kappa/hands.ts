import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { darkGreen, deepGreen } from './colors';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M26.5,51C21.5,53.5 19.5,60 20.2,66.5C20.8,71.6 23,74.6 26,74.6C29,74.6 30.2,70.8 29.8,65.5C29.4,60 28.6,54.5 26.5,51Z',
      darkGreen,
    ),
  ],
  grumpy: [
    fillShape(
      'M76.5,54C78,62 74,69.5 65.2,71.5C56.8,73.5 44,73 38.2,71C35.2,69.9 35.9,66.2 38.9,66.2C45.4,66.4 55.8,66 61.6,64C66.4,62.3 69,58.6 68.7,53.5C68.54,50.5 75.72,50.2 76.5,54Z',
      deepGreen,
    ),
    fillShape(
      'M23.5,56C22,64 26,71.5 34.8,73.5C43.2,75.5 56,75 61.8,73C64.8,71.9 64.1,68.2 61.1,68.2C54.6,68.4 44.2,68 38.4,66C33.6,64.3 31,60.6 31.3,55.5C31.46,52.5 24.28,52.2 23.5,56Z',
      darkGreen,
    ),
  ],
};
