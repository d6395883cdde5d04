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
      'M72.79,60.77l3.11-.78,.24,.97-1.07,.27,.87,3.49,.88-.22,.24,.98-2.72,.67-.24-.97,.87-.22-.87-3.49-1.06,.27z',
      coinGold,
    ),
  ],
  leaf: [
    fillShape(
      'M77.44,65.48c-6.45-.96-8.89-6.44-5.29-11.87,6.45,.96,8.89,6.44,5.29,11.87z',
      leafGreen,
    ),
    fillShape('M72.44,55.12l.64-.29,6.13,13.15-1.1,.49z', leafVein),
  ],
};
