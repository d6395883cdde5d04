/*
 * Puts the kappa together: the fixed shapes of its layers, the points they turn and scale around,
 * the face variants from the neighbouring modules, and its poses. All of it is drawn in one
 * coordinate space with the middle at x 50, so a part that is moved here may no longer meet a part
 * drawn in another module. The layers and pivots are built once, while the module loads, and the
 * builder only hands them out.
 */
import type { MascotRig } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { beak } from './beak';
import { brows } from './brows';
import { bellyCream, darkGreen, dishBlue, ink, skinGreen, waterBlue } from './colors';
import { eyes } from './eyes';
import { hands } from './hands';
import { poses } from './poses';
import { prop } from './prop';

/**
 * Reads layers and pivots, which are declared further down, so it can run only after the module
 * has loaded; called earlier it would throw. Each call makes a new outer object around the same
 * layers, pivots and poses, so a change made to those through one rig would show in every other.
 * The kappa has no lid variants and no glasses, and their slots hold an empty neutral list.
 */
export const buildKappaRig = (): MascotRig => ({
  layers,
  pivots,
  faceVariants: { eyes, brows, beak, prop, lids: { neutral: [] }, hands, glasses: { neutral: [] } },
  poses,
});

/**
 * limbL is empty because the left arm is the neutral variant of hands, where the folded pair can
 * take its place; the right arm is a layer, which a pose has to hide when the arms fold. In body
 * and faceBack the large shape comes before the smaller one that lies on it: the belly after the
 * body, the water after the dish. The lids have the green of the skin, so a closed eye blends into
 * the head.
 */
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
      'M30 34l40 0c2.5 0 4 2 4 6 0 8 3.5 16 3.5 27 0 14-12 21.5-27.5 21.5-15.5 0-27.5-7.5-27.5-21.5 0-11 3.5-19 3.5-27 0-4 1.5-6 4-6z',
      skinGreen,
    ),
    fillShape(
      'M36 53c0-3.5 6.5-5 14-5 7.5 0 14 1.5 14 5 1 11-2.5 24.5-14 29.5-11.5-5-15-18.5-14-29.5z',
      bellyCream,
    ),
  ],
  limbL: [],
  limbR: [
    fillShape(
      'M73.5 51c5 2.5 7 9 6.3 15.5-.6 5.1-2.8 8.1-5.8 8.1-3 0-4.2-3.8-3.8-9.1.4-5.5 1.2-11 3.3-14.5z',
      darkGreen,
    ),
  ],
  faceBack: [
    fillShape(ovalPath([50.43, 0.46], 31, 11.2), dishBlue),
    fillShape(ovalPath([50.31, -0.54], 23.6, 7.4), waterBlue),
  ],
  head: [
    fillShape(
      'M50 10c13.5 0 23.5 8 24 21 .3 7 .6 11 0 15-6.5 5.2-15.2 6.6-24 6.6-8.8 0-17.5-1.4-24-6.6-.6-4-.3-8 0-15 .5-13 10.5-21 24-21z',
      skinGreen,
    ),
    fillShape(
      'M22 39c-.4-12 3-22.5 10.5-27.4 4.5-3 10.9-3.4 17.5-3.4 6.6 0 13 .4 17.5 3.4 7.5 4.9 10.9 15.4 10.5 27.4-2.4.4-4.6-1-5.6-4-1-3.8-2.4-9.6-5-14.2l-34.8 0c-2.6 4.6-4 10.4-5 14.2-1 3-3.2 4.4-5.6 4z',
      darkGreen,
    ),
  ],
  lidL: [fillShape(ovalPath([39.02, 32.5], 14.92), skinGreen)],
  lidR: [fillShape(ovalPath([61.17, 32.5], 14.92), skinGreen)],
};

/**
 * Root and feet turn around y 88, at the feet, so a squash keeps the kappa on the ground: with the
 * scaleY of 0.97 in loseStreakBroken, a point at y 8 comes down to 88 - 80 * 0.97 = 10.4. The arms
 * hang from 26.5 and 73.5, equally far from the middle, which keeps mirrored rotations
 * symmetrical. A lid is 14.92 high around y 32.5, so its top is at 25.04; the pivot lies just
 * below that, and scaling from there moves mostly the lower edge.
 */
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
