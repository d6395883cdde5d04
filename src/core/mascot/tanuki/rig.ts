import type { MascotRig } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { beak } from './beak';
import { brows } from './brows';
import { cream, darkFur, fur, ink } from './colors';
import { eyes } from './eyes';
import { hands } from './hands';
import { poses } from './poses';
import { prop } from './prop';

export const buildTanukiRig = (): MascotRig => ({
  layers,
  pivots,
  faceVariants: { eyes, brows, beak, prop, lids: { neutral: [] }, hands, glasses: { neutral: [] } },
  poses,
});

const layers: MascotRig['layers'] = {
  shadow: [fillShape(ovalPath([50, 91.5], 36, 5.4), ink, { opacity: 0.12 })],
  bodyBack: [fillShape('M73,80C79,74.6 88,73.8 92.5,79.5C89,87.4 80,88.4 74,85.5Z', darkFur)],
  feet: [
    fillShape(
      'M35.4,88.6A5.6,3 0 1 0 46.6,88.6A5.6,3 0 1 0 35.4,88.6ZM53.4,88.6A5.6,3 0 1 0 64.6,88.6A5.6,3 0 1 0 53.4,88.6Z',
      darkFur,
    ),
  ],
  body: [
    // Wide enough to hide the root of the tail.
    fillShape(
      'M30,34L70,34C72.4,34 74,36.4 74,40C74,48.5 80,56 80,67C80,83 71,88.5 50,88.5C29,88.5 20,83 20,67C20,56 26,48.5 26,40C26,36.4 27.6,34 30,34Z',
      fur,
    ),
    fillShape(ovalPath([50, 69.5], 32, 27), cream),
  ],
  limbL: [],
  limbR: [
    fillShape(
      'M73.5,47C78.5,49.5 81.4,56 80.8,62.5C80.2,67.2 78,70.6 75,70.6C71.8,70.6 70.2,66.6 70.6,61.5C71,56 71.6,50.5 73.5,47Z',
      darkFur,
    ),
  ],
  faceBack: [],
  head: [
    fillShape(
      'M25.5,12.5A7,7 0 1 0 39.5,12.5A7,7 0 1 0 25.5,12.5ZM60.5,12.5A7,7 0 1 0 74.5,12.5A7,7 0 1 0 60.5,12.5Z',
      fur,
    ),
    fillShape(
      'M29.4,13.2A3.8,3.8 0 1 0 37,13.2A3.8,3.8 0 1 0 29.4,13.2ZM63,13.2A3.8,3.8 0 1 0 70.6,13.2A3.8,3.8 0 1 0 63,13.2Z',
      darkFur,
    ),
    fillShape(
      'M50,6C63.6,6 73.4,14.6 74,27C74.3,32.5 75.4,37.6 74,42C68.6,47 59.4,48.6 50,48.6C40.6,48.6 31.4,47 26,42C24.6,37.6 25.7,32.5 26,27C26.6,14.6 36.4,6 50,6Z',
      fur,
    ),
    fillShape(
      'M27.5,27C28.34,21.6 35,21.01 40.5,19.4C43.91,18.4 46.6,22.12 50,22.4C53.39,22.68 56.09,19.33 59.5,19.4C65.23,19.52 71.66,21.6 72.5,27C73.32,32.27 71.39,38.04 66.5,39.6C62.21,40.97 58.88,36.51 54.8,35C53.18,34.4 51.74,33.2 50,33.2C48.26,33.2 46.82,34.4 45.2,35C41.12,36.51 37.79,40.97 33.5,39.6C28.61,38.04 26.68,32.27 27.5,27Z',
      darkFur,
    ),
  ],
  lidL: [fillShape(ovalPath([39.02, 28.5], 14.92), darkFur)],
  lidR: [fillShape(ovalPath([61.17, 28.5], 14.92), darkFur)],
};

const pivots: MascotRig['pivots'] = {
  root: [50, 88],
  shadow: [50, 91.5],
  body: [50, 68],
  bodyBack: [72, 83],
  feet: [50, 88],
  limbL: [27.5, 48],
  limbR: [72.5, 48],
  head: [50, 43],
  faceBack: [50, 8],
  brows: [50, 20],
  eyes: [50, 28.5],
  lidL: [39.02, 21.54],
  lidR: [61.17, 21.54],
  glasses: [50, 28.5],
  beak: [50, 40],
  cheeks: [50, 40],
  propAnchor: [74, 66],
  headAnchor: [50, 4],
  fx: [50, 48],
};
