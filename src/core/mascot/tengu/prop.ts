import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { charcoal, noseShade, robeCream } from './colors';

/** Held in the right hand. */
export const prop: FaceVariants = {
  neutral: [],
  fan: [
    fillShape(
      'M74.24,66.8C66.65,66.11 62.91,59.44 64.7,52.03C66.78,48.72 69.64,47.8 73.26,49.25C79.08,54.19 79.97,61.79 74.24,66.8Z',
      charcoal,
    ),
    fillShape('M68.71,51.25L69.57,50.97L74.44,65.16L73.11,65.59Z', robeCream),
    fillShape(
      'M73.83,65.88L74.02,65.82A1.1,1.1 -18 0 1 75.41,66.53L76.74,70.62A1.1,1.1 -18 0 1 76.03,72L75.84,72.07A1.1,1.1 -18 0 1 74.45,71.36L73.13,67.27A1.1,1.1 -18 0 1 73.83,65.88Z',
      noseShade,
    ),
  ],
};
