import type { FaceVariants } from '../rig';
import { fillShape, ovalPath, strokeShape } from '../shapes';
import { robeCream, sleeveBeige, tenguRed } from './colors';

/** Drawn once more as a line, which parts it from the arm behind. */
const front =
  'M26.5,51C25,59 29,66.5 37.5,68.5C45.5,70.5 55,70 60.5,68C63.5,66.9 62.8,63.2 59.8,63.2C53.5,63.4 45.5,63 40,61C35.4,59.3 33,55.6 33.3,50.5C33.44,47.5 27.18,47.2 26.5,51Z';

/** The left arm, or both folded; then the pose hides the right one. */
export const hands: FaceVariants = {
  neutral: [
    fillShape(
      'M29,47C24.5,49 22.6,54.5 23,60.5C23.4,65.4 25.4,68.6 28.4,69C31.4,69.4 32.6,66 32.4,61C32.2,55.5 31.2,50.5 29,47Z',
      sleeveBeige,
    ),
    fillShape(ovalPath([27.8, 69.4], 6.4), tenguRed),
  ],
  grumpy: [
    fillShape(
      'M73.5,49C75,57 71,64.5 62.5,66.5C54.5,68.5 45,68 39.5,66C36.5,64.9 37.2,61.2 40.2,61.2C46.5,61.4 54.5,61 60,59C64.6,57.3 67,53.6 66.7,48.5C66.56,45.5 72.82,45.2 73.5,49Z',
      sleeveBeige,
    ),
    fillShape(ovalPath([39, 63.6], 6), tenguRed),
    fillShape(front, sleeveBeige),
    strokeShape(front, robeCream, 1.1, { join: 'round' }),
    fillShape(ovalPath([61.4, 65.6], 6), tenguRed),
  ],
};
