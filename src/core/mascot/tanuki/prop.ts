import type { FaceVariants } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { coinGold, coinShade, leafGreen, leafVein } from './colors';

/** Held in the right hand. */
export const prop: FaceVariants = {
  neutral: [],
  coin: [
    fillShape(ovalPath([75, 63], 10, 13.2), coinGold),
    fillShape(ovalPath([75, 63], 6.2, 9.2), coinShade),
    fillShape('M72.8 60.8l3.1-.8.2 1-1 .2.8 3.5.9-.2.3 1-2.8.7-.2-1 .9-.2-.9-3.5-1.1.2z', coinGold),
  ],
  leaf: [
    fillShape('M77.4 65.5c-6.4-1-8.8-6.5-5.3-11.9 6.5 1 8.9 6.5 5.3 11.9z', leafGreen),
    fillShape('M72.4 55.1l.7-.3 6.1 13.2-1.1.5z', leafVein),
  ],
};
