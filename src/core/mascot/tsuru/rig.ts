import type { MascotRig } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { beak } from './beak';
import { brows } from './brows';
import { crown, hood, ink, plumage } from './colors';
import { eyes } from './eyes';
import { hands } from './hands';
import { poses } from './poses';

export const buildTsuruRig = (): MascotRig => ({
  layers,
  pivots,
  faceVariants: {
    eyes,
    brows,
    beak,
    prop: { neutral: [] },
    lids: { neutral: [] },
    hands,
    glasses: { neutral: [] },
  },
  poses,
});

const layers: MascotRig['layers'] = {
  shadow: [fillShape(ovalPath([50, 90.5], 26, 4.8), ink, { opacity: 0.12 })],
  bodyBack: [],
  feet: [
    // Legs and feet run the same way round, or there are holes where they meet.
    fillShape(
      'M43.4,76L43.4,88.4L45.6,88.4L45.6,76ZM54.4,76L54.4,88.4L56.6,88.4L56.6,76ZM40.4,89A4.1,1.5 0 1 0 48.6,89A4.1,1.5 0 1 0 40.4,89ZM51.4,89A4.1,1.5 0 1 0 59.6,89A4.1,1.5 0 1 0 51.4,89Z',
      hood,
    ),
  ],
  body: [
    fillShape(
      'M33,34L67,34C68.76,34 69.6,36.01 69.6,38L69.6,52C69.6,57.36 71,62.64 71,68C71,76.99 60.32,80.5 50,80.5C39.68,80.5 29,76.99 29,68C29,62.64 30.4,57.36 30.4,52L30.4,38C30.4,36.01 31.24,34 33,34Z',
      plumage,
    ),
    fillShape('M38,40L62,40C61,46 56,51 50,55C44,51 39,46 38,40Z', hood),
  ],
  limbL: [],
  limbR: [
    fillShape(
      'M69.4,45C73.89,49.33 76.28,55.27 76.6,61.5C76.9,67.34 74.14,72.89 69.5,76.5C68.11,71.11 67.4,65.57 67.4,60C67.4,54.93 68.07,49.89 69.4,45Z',
      hood,
    ),
  ],
  faceBack: [],
  head: [
    // Keeps off the edge of the hood, or it shines through as a seam.
    fillShape(
      'M50,7C60.5,7 69,14.5 69.8,26C69.9,31.5 69.7,36.7 69.2,42C68.6,46 59,47.4 50,47.4C41,47.4 31.4,46 30.8,42C30.3,36.7 30.1,31.5 30.2,26C31,14.5 39.5,7 50,7Z',
      plumage,
    ),
    fillShape(
      'M30.2,25C31,17 35,12 41.6,9.6C44.2,8.8 47,8.6 50,8.6C53,8.6 55.8,8.8 58.4,9.6C65,12 69,17 69.8,25C70.3,31 70.2,36.5 69.6,42C69,46.4 59,47.8 50,47.8C41,47.8 31,46.4 30.4,42C29.8,36.5 29.7,31 30.2,25Z',
      hood,
    ),
    fillShape(
      'M48.8,5.4C53,5.4 56.8,7.4 56.4,10.4C56.2,12.2 52.6,12.7 48.8,12.6C45,12.7 41.4,12.2 41.2,10.4C40.8,7.4 44.6,5.4 48.8,5.4Z',
      crown,
    ),
  ],
  lidL: [fillShape(ovalPath([40.37, 29], 13.22), hood)],
  lidR: [fillShape(ovalPath([59.8, 29], 13.22), hood)],
};

const pivots: MascotRig['pivots'] = {
  root: [50, 88],
  shadow: [50, 90.5],
  body: [50, 66],
  bodyBack: [50, 70],
  feet: [50, 89],
  limbL: [30.6, 46],
  limbR: [69.4, 46],
  head: [50, 42],
  faceBack: [50, 8],
  brows: [50, 21],
  eyes: [50, 29],
  lidL: [40.37, 22.89],
  lidR: [59.8, 22.89],
  glasses: [50, 29],
  beak: [50, 38],
  cheeks: [50, 38],
  propAnchor: [72, 66],
  headAnchor: [50, 2],
  fx: [50, 48],
};
