/*
 * Assembles the drawable rig for one mascot from static vector shapes, pivot points, and the face
 * and pose tables imported from its sibling modules. The layers hold the fixed artwork, while the
 * face variants hold artwork that poses pick by name. The pivots give the points about which parts
 * turn or scale, in the same coordinates as the shape paths. A path and its pivot therefore have
 * to move together when the drawing changes.
 */
import type { MascotRig } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { beak } from './beak';
import { brows } from './brows';
import { cream, darkFur, fur, ink } from './colors';
import { eyes } from './eyes';
import { hands } from './hands';
import { poses } from './poses';
import { prop } from './prop';

/**
 * Reads `layers` and `pivots`, which are declared further down, so it must not be called until
 * this module has finished loading; an earlier call would throw. Each call makes a new outer
 * object, but the shapes, pivots and poses inside are shared, so mutating one rig changes them for
 * the others. The empty `lids` and `glasses` sets fill those slots without drawing anything.
 */
export const buildTanukiRig = (): MascotRig => ({
  layers,
  pivots,
  faceVariants: { eyes, brows, beak, prop, lids: { neutral: [] }, hands, glasses: { neutral: [] } },
  poses,
});

/**
 * Within a layer, later shapes cover earlier ones, so array order matters. In `head`, the ears and
 * their dark centres come first, the face then overlaps their lower edges, and the dark eye patch
 * goes on last; painted earlier, it would vanish under the face. The lids use the patch colour so
 * that they blend into it. Paired parts in one path mirror around x = 50: the feet are centred on
 * 41 and 59, the ears on 32.5 and 67.5.
 */
const layers: MascotRig['layers'] = {
  shadow: [fillShape(ovalPath([50, 91.5], 36, 5.4), ink, { opacity: 0.12 })],
  bodyBack: [fillShape('M73 80c6-5.4 15-6.2 19.5-.5-3.5 7.9-12.5 8.9-18.5 6z', darkFur)],
  feet: [
    fillShape(
      'M35.4,88.6A5.6,3 0 1 0 46.6,88.6A5.6,3 0 1 0 35.4,88.6ZM53.4,88.6A5.6,3 0 1 0 64.6,88.6A5.6,3 0 1 0 53.4,88.6Z',
      darkFur,
    ),
  ],
  body: [
    // Wide enough to hide the root of the tail.
    fillShape(
      'M30 34l40 0c2.4 0 4 2.4 4 6 0 8.5 6 16 6 27 0 16-9 21.5-30 21.5-21 0-30-5.5-30-21.5 0-11 6-18.5 6-27 0-3.6 1.6-6 4-6z',
      fur,
    ),
    fillShape(ovalPath([50, 69.5], 32, 27), cream),
  ],
  limbL: [],
  limbR: [
    fillShape(
      'M73.5 47c5 2.5 7.9 9 7.3 15.5-.6 4.7-2.8 8.1-5.8 8.1-3.2 0-4.8-4-4.4-9.1.4-5.5 1-11 2.9-14.5z',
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
      'M50 6c13.6 0 23.4 8.6 24 21 .3 5.5 1.4 10.6 0 15-5.4 5-14.6 6.6-24 6.6-9.4 0-18.6-1.6-24-6.6-1.4-4.4-.3-9.5 0-15 .6-12.4 10.4-21 24-21z',
      fur,
    ),
    fillShape(
      'M27.5 27c.8-5.4 7.5-6 13-7.6 3.4-1 6.1 2.7 9.5 3 3.4.3 6.1-3.1 9.5-3 5.7.1 12.2 2.2 13 7.6.8 5.3-1.1 11-6 12.6-4.3 1.4-7.6-3.1-11.7-4.6-1.6-.6-3.1-1.8-4.8-1.8-1.7 0-3.2 1.2-4.8 1.8-4.1 1.5-7.4 6-11.7 4.6-4.9-1.6-6.8-7.3-6-12.6z',
      darkFur,
    ),
  ],
  lidL: [fillShape(ovalPath([39.02, 28.5], 14.92), darkFur)],
  lidR: [fillShape(ovalPath([61.17, 28.5], 14.92), darkFur)],
};

/**
 * Joints sit where a part attaches, not at its middle. `limbR` turns about [72.5, 48], beside the
 * top of the arm path at 73.5 47, so the arm swings from the shoulder, and `bodyBack` turns near
 * the root of the tail. The lid pivots share their lid's x but lie higher: 28.5 - 21.54 = 6.96
 * above its centre. Moving a lid shape means shifting its pivot by the same amount.
 */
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
