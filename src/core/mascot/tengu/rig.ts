import type { MascotRig } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { beak } from './beak';
import { brows } from './brows';
import { charcoal, ink, robeCream, sleeveBeige, tenguRed } from './colors';
import { eyes } from './eyes';
import { hands } from './hands';
import { poses } from './poses';
import { prop } from './prop';

export const buildTenguRig = (): MascotRig => ({
  layers,
  pivots,
  faceVariants: { eyes, brows, beak, prop, lids: { neutral: [] }, hands, glasses: { neutral: [] } },
  poses,
});

const layers: MascotRig['layers'] = {
  shadow: [fillShape(ovalPath([50, 91.5], 32, 5.2), ink, { opacity: 0.12 })],
  bodyBack: [
    fillShape(
      'M36,50C30,43 22,37.5 11.5,34C13.2,37.6 15.4,39.8 18.4,41.4C14.8,42 12.2,43.6 10.6,46.2C14.8,46.8 18.6,46.8 21.8,46.2C19.2,47.8 17.6,50 17,52.6C22.6,52 28,51.6 33,56ZM64,50C70,43 78,37.5 88.5,34C86.8,37.6 84.6,39.8 81.6,41.4C85.2,42 87.8,43.6 89.4,46.2C85.2,46.8 81.4,46.8 78.2,46.2C80.8,47.8 82.4,50 83,52.6C77.4,52 72,51.6 67,56Z',
      charcoal,
    ),
  ],
  feet: [
    fillShape(
      'M38,85.2L47.6,85.2C48.4,85.2 49,85.8 49,86.6L49,87.6C49,88.4 48.4,89 47.6,89L44.4,89L44.4,91.4L41.2,91.4L41.2,89L38,89C37.2,89 36.6,88.4 36.6,87.6L36.6,86.6C36.6,85.8 37.2,85.2 38,85.2ZM52.4,85.2L62,85.2C62.8,85.2 63.4,85.8 63.4,86.6L63.4,87.6C63.4,88.4 62.8,89 62,89L58.8,89L58.8,91.4L55.6,91.4L55.6,89L52.4,89C51.6,89 51,88.4 51,87.6L51,86.6C51,85.8 51.6,85.2 52.4,85.2Z',
      charcoal,
    ),
  ],
  body: [
    fillShape(
      'M30,36L70,36C71.8,36 72.5,37.5 72.5,40L72.5,54C72.5,60 74,64 74,69C74,80.5 63.5,87 50,87C36.5,87 26,80.5 26,69C26,64 27.5,60 27.5,54L27.5,40C27.5,37.5 28.2,36 30,36Z',
      robeCream,
    ),
  ],
  limbL: [],
  limbR: [
    fillShape(
      'M71,47C75.5,49 77.4,54.5 77,60.5C76.6,65.4 74.6,68.6 71.6,69C68.6,69.4 67.4,66 67.6,61C67.8,55.5 68.8,50.5 71,47Z',
      sleeveBeige,
    ),
    fillShape(ovalPath([72.2, 69.4], 6.4), tenguRed),
  ],
  faceBack: [fillShape('M43,9.5L45.2,0.6C48.2,-0.8 51.8,-0.8 54.8,0.6L57,9.5Z', charcoal)],
  head: [
    fillShape(
      'M50,6.5C62.5,6.5 72.5,13.5 72.8,27C73,36 73,44 71.5,48C66,53 58.5,54.6 50,54.6C41.5,54.6 34,53 28.5,48C27,44 27,36 27.2,27C27.5,13.5 37.5,6.5 50,6.5Z',
      tenguRed,
    ),
  ],
  lidL: [fillShape(ovalPath([39.7, 27.5], 14.06), tenguRed)],
  lidR: [fillShape(ovalPath([60.49, 27.5], 14.06), tenguRed)],
};

const pivots: MascotRig['pivots'] = {
  root: [50, 88],
  shadow: [50, 91.5],
  body: [50, 68],
  bodyBack: [50, 50],
  feet: [50, 88],
  limbL: [29, 48],
  limbR: [71, 48],
  head: [50, 45],
  faceBack: [50, 8],
  brows: [50, 20.5],
  eyes: [50, 27.5],
  lidL: [39.7, 20.97],
  lidR: [60.49, 20.97],
  beak: [50, 37],
  propAnchor: [73, 63],
  headAnchor: [50, 0],
};
