import type { MascotRig } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { beak } from './beak';
import { brows } from './brows';
import { calico, cocoa, fur, gold, paw, scarlet } from './colors';
import { eyes } from './eyes';
import { hands } from './hands';
import { poses } from './poses';

export const buildNekoRig = (): MascotRig => ({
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
  shadow: [fillShape(ovalPath([50, 91], 34, 5.2), cocoa, { opacity: 0.12 })],
  bodyBack: [
    fillShape(
      'M70,82C80,81.6 88.45,74.6 88,65C87.8,60.74 84.6,59.74 83.4,60.6C82.02,61.59 83.2,64.4 82.4,67C81,72.6 76,76.6 70,77.6Z',
      calico,
    ),
  ],
  feet: [
    fillShape(
      'M36.3,87.6A5.2,2.8 0 1 0 46.7,87.6A5.2,2.8 0 1 0 36.3,87.6ZM53.3,87.6A5.2,2.8 0 1 0 63.7,87.6A5.2,2.8 0 1 0 53.3,87.6Z',
      paw,
    ),
  ],
  body: [
    // Wide enough to hide the root of the tail.
    fillShape(
      'M30,34L70,34C71.7,34 72.5,35.8 72.5,38L72.5,50C72.5,56 74.5,61 74.5,67C74.5,82.5 67,88 50,88C33,88 25.5,82.5 25.5,67C25.5,61 27.5,56 27.5,50L27.5,38C27.5,35.8 28.3,34 30,34Z',
      fur,
    ),
    fillShape(
      'M27.5,45C34,49 42,51 50,51C58,51 66,49 72.5,45L72.6,49C66,53 58,55 50,55C42,55 34,53 27.4,49Z',
      scarlet,
    ),
    fillShape(ovalPath([50, 56.4], 6.6), gold),
  ],
  limbL: [],
  limbR: [
    fillShape(
      'M72.5,50C77,52.5 79.6,59 78.9,65C78.3,69.6 76.4,73 73.2,73C70,73 69,69 69.4,64C69.8,58.5 70.6,53.5 72.5,50Z',
      paw,
    ),
  ],
  faceBack: [fillShape('M27.5,22L31,-2L45,10.5ZM72.5,22L69,-2L55,10.5Z', calico)],
  head: [
    fillShape(
      'M50,5C62.5,5 71.76,13.02 72.8,25C73.32,31 74.71,36 73.6,40.5C68.5,46 59.5,47.8 50,47.8C40.5,47.8 31.5,46 26.4,40.5C25.29,36 26.68,31 27.2,25C28.24,13.02 37.5,5 50,5Z',
      fur,
    ),
    // Reaches a little beyond the head, or its edge shows.
    fillShape(
      'M50,5C42,5 33,7.6 29.4,15.6C28,18 27.4,21 27.4,24.4C32,24 36.6,21.8 40.6,18.8C44,16.2 47,14 48.2,11C49.2,9 49.6,7 50,5Z',
      calico,
    ),
  ],
  lidL: [fillShape(ovalPath([39.02, 28.5], 14.92), fur)],
  lidR: [fillShape(ovalPath([61.17, 28.5], 14.92), fur)],
};

const pivots: MascotRig['pivots'] = {
  root: [50, 88],
  shadow: [50, 91],
  body: [50, 68],
  bodyBack: [72, 80],
  feet: [50, 88],
  limbL: [28, 54],
  limbR: [72.5, 50],
  head: [50, 42],
  faceBack: [50, 12],
  brows: [50, 20],
  eyes: [50, 28.5],
  lidL: [39.02, 21.54],
  lidR: [61.17, 21.54],
  glasses: [50, 28.5],
  beak: [50, 40],
  cheeks: [50, 38],
  propAnchor: [75, 68],
  headAnchor: [50, 4],
  fx: [50, 48],
};
