import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { charcoal, noseShade, robeCream } from './colors';

/** Held in the right hand. */
export const prop: FaceVariants = {
  neutral: [],
  fan: [
    fillShape(
      'M74.2 66.8c-7.6-.7-11.3-7.4-9.5-14.8 2.1-3.3 4.9-4.2 8.6-2.7 5.8 4.9 6.7 12.5.9 17.5z',
      charcoal,
    ),
    fillShape('M68.7 51.3l.9-.3 4.8 14.2-1.3.4z', robeCream),
    fillShape(
      'M73.83,65.88L74.02,65.82A1.1,1.1 -18 0 1 75.41,66.53L76.74,70.62A1.1,1.1 -18 0 1 76.03,72L75.84,72.07A1.1,1.1 -18 0 1 74.45,71.36L73.13,67.27A1.1,1.1 -18 0 1 73.83,65.88Z',
      noseShade,
    ),
  ],
};
