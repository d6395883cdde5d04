import type { MascotRig } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { beak } from './beak';
import { brows } from './brows';
import { bellyCream, darkGreen, dishBlue, ink, skinGreen, waterBlue } from './colors';
import { eyes } from './eyes';
import { hands } from './hands';
import { poses } from './poses';
import { prop } from './prop';

export const buildKappaRig = (): MascotRig => ({
  layers,
  pivots,
  faceVariants: { eyes, brows, beak, prop, lids: { neutral: [] }, hands, glasses: { neutral: [] } },
  poses,
});

const layers: MascotRig['layers'] = {
  shadow: [fillShape(ovalPath([50, 91.5], 34, 5.4), ink, { opacity: 0.12 })],
  bodyBack: [],
  feet: [
    fillShape(
      'M35.6,88.4A5.6,3 0 0 1 46.8,88.4A5.6,3 0 0 1 35.6,88.4ZM53.2,88.4A5.6,3 0 0 1 64.4,88.4A5.6,3 0 0 1 53.2,88.4Z',
      darkGreen,
    ),
  ],
  body: [
    fillShape(
      'M30,34L70,34C72.5,34 74,36 74,40C74,48 77.5,56 77.5,67C77.5,81 65.5,88.5 50,88.5C34.5,88.5 22.5,81 22.5,67C22.5,56 26,48 26,40C26,36 27.5,34 30,34Z',
      skinGreen,
    ),
    fillShape(
      'M36,53C36,49.5 42.5,48 50,48C57.5,48 64,49.5 64,53C65,64 61.5,77.5 50,82.5C38.5,77.5 35,64 36,53Z',
      bellyCream,
    ),
  ],
  limbL: [],
  limbR: [
    fillShape(
      'M73.5,51C78.5,53.5 80.5,60 79.8,66.5C79.2,71.6 77,74.6 74,74.6C71,74.6 69.8,70.8 70.2,65.5C70.6,60 71.4,54.5 73.5,51Z',
      darkGreen,
    ),
  ],
  faceBack: [
    fillShape(ovalPath([50.43, 0.46], 31, 11.2), dishBlue),
    fillShape(ovalPath([50.31, -0.54], 23.6, 7.4), waterBlue),
  ],
  head: [
    fillShape(
      'M50,10C63.5,10 73.5,18 74,31C74.3,38 74.6,42 74,46C67.5,51.2 58.8,52.6 50,52.6C41.2,52.6 32.5,51.2 26,46C25.4,42 25.7,38 26,31C26.5,18 36.5,10 50,10Z',
      skinGreen,
    ),
    fillShape(
      'M22,39C21.6,27 25,16.5 32.5,11.6C37,8.6 43.4,8.2 50,8.2C56.6,8.2 63,8.6 67.5,11.6C75,16.5 78.4,27 78,39C75.6,39.4 73.4,38 72.4,35C71.4,31.2 70,25.4 67.4,20.8L32.6,20.8C30,25.4 28.6,31.2 27.6,35C26.6,38 24.4,39.4 22,39Z',
      darkGreen,
    ),
  ],
  lidL: [fillShape(ovalPath([39.02, 32.5], 14.92), skinGreen)],
  lidR: [fillShape(ovalPath([61.17, 32.5], 14.92), skinGreen)],
};

const pivots: MascotRig['pivots'] = {
  root: [50, 88],
  shadow: [50, 91.5],
  body: [50, 68],
  bodyBack: [50, 68],
  feet: [50, 88],
  limbL: [26.5, 52],
  limbR: [73.5, 52],
  head: [50, 47],
  faceBack: [50, 12],
  brows: [50, 24],
  eyes: [50, 32.5],
  lidL: [39.02, 25.54],
  lidR: [61.17, 25.54],
  beak: [50, 44],
  propAnchor: [74, 66],
  headAnchor: [50, 6],
};
