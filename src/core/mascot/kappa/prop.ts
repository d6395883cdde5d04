import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { cucumberGreen, stemGreen } from './colors';

/** Held in the right hand. */
export const prop: FaceVariants = {
  neutral: [],
  cucumber: [
    fillShape(
      'M71.23,55.37A2.2,2.2 0 0 1 74.26,56.07L81.47,67.6A2.2,2.2 0 0 1 80.77,70.63A2.2,2.2 0 0 1 77.74,69.93L70.53,58.4A2.2,2.2 0 0 1 71.23,55.37Z',
      cucumberGreen,
    ),
    fillShape(
      'M70.81,55.63L71.65,55.1A1.7,1.7 0 0 1 74,55.64A1.7,1.7 0 0 1 73.45,57.99L72.61,58.52A1.7,1.7 0 0 1 70.26,57.98A1.7,1.7 0 0 1 70.81,55.63Z',
      stemGreen,
    ),
  ],
};
