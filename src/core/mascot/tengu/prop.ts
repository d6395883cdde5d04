import type { FaceVariants } from '../rig';
import { fillShape } from '../shapes';
import { charcoal, noseShade, robeCream } from './colors';

/** Held in the right hand. */
export const prop: FaceVariants = {
  neutral: [],
  fan: [
    fillShape(
      'M74.24,66.8c-7.59-.69-11.33-7.36-9.54-14.77,2.08-3.31,4.94-4.23,8.56-2.78,5.82,4.94,6.71,12.54,.98,17.55z',
      charcoal,
    ),
    fillShape('M68.71,51.25l.86-.28,4.87,14.19-1.33,.43z', robeCream),
    fillShape(
      'M73.83,65.88L74.02,65.82A1.1,1.1 -18 0 1 75.41,66.53L76.74,70.62A1.1,1.1 -18 0 1 76.03,72L75.84,72.07A1.1,1.1 -18 0 1 74.45,71.36L73.13,67.27A1.1,1.1 -18 0 1 73.83,65.88Z',
      noseShade,
    ),
  ],
};
