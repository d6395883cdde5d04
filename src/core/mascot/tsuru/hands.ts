import type { FaceVariants } from '../rig';
import { fillShape, strokeShape } from '../shapes';
import { hood, plumage } from './colors';

/** Drawn once more as a line, which parts it from the arm behind. */
const front =
  'M28.4,50C26.95,58 30.87,65 38.6,67.5C46,69.45 55,69.06 60.4,67C63.2,65.93 62.59,62.2 59.8,62.2C53,62.4 46.4,62 41.6,60C37.4,58.2 35.1,54.5 35.3,49.5C35.44,46.5 29.09,46.2 28.4,50Z';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M30.6,45C26.11,49.33 23.72,55.27 23.4,61.5C23.1,67.34 25.86,72.89 30.5,76.5C31.89,71.11 32.6,65.57 32.6,60C32.6,54.93 31.93,49.89 30.6,45Z',
      hood,
    ),
  ],
  grumpy: [
    fillShape(
      'M71.6,48C73.05,56 69.13,63 61.4,65.5C54,67.45 45,67.06 39.6,65C36.8,63.93 37.41,60.2 40.2,60.2C47,60.4 53.6,60 58.4,58C62.6,56.2 64.9,52.5 64.7,47.5C64.56,44.5 70.91,44.2 71.6,48Z',
      hood,
    ),
    fillShape(front, hood),
    strokeShape(front, plumage, 1.1, { join: 'round' }),
  ],
};
