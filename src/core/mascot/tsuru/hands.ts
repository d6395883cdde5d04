import type { FaceVariants } from '../rig';
import { fillShape, strokeShape } from '../shapes';
import { hood, plumage } from './colors';

/** Drawn once more as a line, which parts it from the arm behind. */
const front =
  'M28.4 50c-1.4 8 2.5 15 10.2 17.5 7.4 2 16.4 1.6 21.8-.5 2.8-1.1 2.2-4.8-.6-4.8-6.8.2-13.4-.2-18.2-2.2-4.2-1.8-6.5-5.5-6.3-10.5.1-3-6.2-3.3-6.9.5z';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M30.6 45c-4.5 4.3-6.9 10.3-7.2 16.5-.3 5.8 2.5 11.4 7.1 15 1.4-5.4 2.1-10.9 2.1-16.5 0-5.1-.7-10.1-2-15z',
      hood,
    ),
  ],
  grumpy: [
    fillShape(
      'M71.6 48c1.5 8-2.5 15-10.2 17.5-7.4 2-16.4 1.6-21.8-.5-2.8-1.1-2.2-4.8.6-4.8 6.8.2 13.4-.2 18.2-2.2 4.2-1.8 6.5-5.5 6.3-10.5-.1-3 6.2-3.3 6.9.5z',
      hood,
    ),
    fillShape(front, hood),
    strokeShape(front, plumage, 1.1, { join: 'round' }),
  ],
};
