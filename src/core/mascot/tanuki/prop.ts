import type { FaceVariants } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { coinGold, coinShade, leafGreen, leafVein } from './colors';

/** Held in the right hand. */
export const prop: FaceVariants = {
  neutral: [],
  coin: [
    fillShape(ovalPath([75, 63], 10, 13.2), coinGold),
    fillShape(ovalPath([75, 63], 6.2, 9.2), coinShade),
    fillShape(
      'M72.79,60.77L75.9,59.99L76.14,60.96L75.07,61.23L75.94,64.72L76.82,64.5L77.06,65.48L74.34,66.15L74.1,65.18L74.97,64.96L74.1,61.47L73.04,61.74Z',
      coinGold,
    ),
  ],
  leaf: [
    fillShape(
      'M77.44,65.48C70.99,64.52 68.55,59.04 72.15,53.61C78.6,54.57 81.04,60.05 77.44,65.48Z',
      leafGreen,
    ),
    fillShape('M72.44,55.12L73.08,54.83L79.21,67.98L78.11,68.47Z', leafVein),
  ],
};
