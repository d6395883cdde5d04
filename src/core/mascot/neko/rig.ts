/*
 * Assembles the drawable rig of one mascot character: shapes for each layer, the point each layer
 * turns about, the face variants and the pose table. The shapes and pivots are constants of this
 * module, while the face parts and poses are imported and passed on unchanged. The rig is wrapped
 * in a function that `rigFor` calls once the module has loaded and whose result it keeps for later
 * mascots. Layers and pivots share one grid of 100 by 100 units, so moving a shape usually means
 * moving its pivot too.
 */
import type { MascotRig } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { beak } from './beak';
import { brows } from './brows';
import { calico, cocoa, fur, gold, paw, scarlet } from './colors';
import { eyes } from './eyes';
import { hands } from './hands';
import { poses } from './poses';

/**
 * Reads `layers` and `pivots`, which are declared further down, so it must not be called while
 * this module is still being evaluated. The slots with an empty `neutral` draw nothing whatever
 * name a pose asks for, because `variantShapes` falls back to that empty list.
 */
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

/**
 * A layer with an empty list still moves but has no shape of its own, as `limbL` here. Both ears
 * are subpaths of one `faceBack` shape, so they can only turn together. `ovalPath` takes the
 * centre and full widths: the shadow at [50, 91], 34 by 5.2, covers x 33 to 67 and y 88.4 to 93.6.
 */
const layers: MascotRig['layers'] = {
  shadow: [fillShape(ovalPath([50, 91], 34, 5.2), cocoa, { opacity: 0.12 })],
  bodyBack: [
    fillShape(
      'M70 82c10-.4 18.5-7.4 18-17-.2-4.3-3.4-5.3-4.6-4.4-1.4 1-.2 3.8-1 6.4-1.4 5.6-6.4 9.6-12.4 10.6z',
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
      'M30 34l40 0c1.7 0 2.5 1.8 2.5 4l0 12c0 6 2 11 2 17 0 15.5-7.5 21-24.5 21-17 0-24.5-5.5-24.5-21 0-6 2-11 2-17l0-12c0-2.2.8-4 2.5-4z',
      fur,
    ),
    fillShape(
      'M27.5 45c6.5 4 14.5 6 22.5 6 8 0 16-2 22.5-6l.1 4c-6.6 4-14.6 6-22.6 6-8 0-16-2-22.6-6z',
      scarlet,
    ),
    fillShape(ovalPath([50, 56.4], 6.6), gold),
  ],
  limbL: [],
  limbR: [
    fillShape(
      'M72.5 50c4.5 2.5 7.1 9 6.4 15-.6 4.6-2.5 8-5.7 8-3.2 0-4.2-4-3.8-9 .4-5.5 1.2-10.5 3.1-14z',
      paw,
    ),
  ],
  faceBack: [fillShape('M27.5 22l3.5-24 14 12.5zm45 0l-3.5-24-14 12.5z', calico)],
  head: [
    fillShape(
      'M50 5c12.5 0 21.8 8 22.8 20 .5 6 1.9 11 .8 15.5-5.1 5.5-14.1 7.3-23.6 7.3-9.5 0-18.5-1.8-23.6-7.3-1.1-4.5.3-9.5.8-15.5 1-12 10.3-20 22.8-20z',
      fur,
    ),
    // Reaches a little beyond the head, or its edge shows.
    fillShape(
      'M50 5c-8 0-17 2.6-20.6 10.6-1.4 2.4-2 5.4-2 8.8 4.6-.4 9.2-2.6 13.2-5.6 3.4-2.6 6.4-4.8 7.6-7.8 1-2 1.4-4 1.8-6z',
      calico,
    ),
  ],
  lidL: [fillShape(ovalPath([39.02, 28.5], 14.92), fur)],
  lidR: [fillShape(ovalPath([61.17, 28.5], 14.92), fur)],
};

/**
 * Each pivot fits the shape above. The lids are ovals 14.92 high round y 28.5, so their top is at
 * 21.04; a pivot at 21.54 keeps that edge nearly still while the lid grows downwards. `limbR`
 * turns about the point where its path starts. `root` has y 88, so a `scaleY` of 0.95 moves a
 * point at y 8 to 12 and leaves the soles in place.
 */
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
