/*
 * Assembles the drawable rig for one mascot by joining its own fixed shapes and pivot points with
 * the imported face variants and poses. Poses refer to layers by key and to face artwork by
 * variant name, so renaming either here or in the sibling modules breaks that link. Shapes and
 * pivots share one coordinate space, roughly centred on x = 50, and have to be adjusted together.
 */
import type { MascotRig } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { beak } from './beak';
import { brows } from './brows';
import { charcoal, ink, robeCream, sleeveBeige, tenguRed } from './colors';
import { eyes } from './eyes';
import { hands } from './hands';
import { poses } from './poses';
import { prop } from './prop';

/**
 * Call it after the module has loaded, since the two constants it reads are initialised below it.
 * The returned rigs share those constants and the imported tables, so treat them as read-only.
 * `hands` matters here beyond decoration: its neutral variant supplies the left arm, which the
 * layers leave out.
 */
export const buildTenguRig = (): MascotRig => ({
  layers,
  pivots,
  faceVariants: { eyes, brows, beak, prop, lids: { neutral: [] }, hands, glasses: { neutral: [] } },
  poses,
});

/**
 * `limbL` is empty because the left arm is drawn by the `hands` variants; adding an arm here would
 * double it. The right arm stays in `limbR`, so a pose can hide it when the folded hands draw
 * both. Wings and feet each pack two mirrored halves into one path: after `z` the pen returns to
 * the start, so the wing path's `m28 0` goes from 36 to 64, both 14 from the centre. The
 * `faceBack` shape ends at y = 9.5, below the head's top edge at 6.5, and this overlap prevents a
 * gap. Lids match the face colour.
 */
const layers: MascotRig['layers'] = {
  shadow: [fillShape(ovalPath([50, 91.5], 32, 5.2), ink, { opacity: 0.12 })],
  bodyBack: [
    fillShape(
      'M36 50c-6-7-14-12.5-24.5-16 1.7 3.6 3.9 5.8 6.9 7.4-3.6.6-6.2 2.2-7.8 4.8 4.2.6 8 .6 11.2 0-2.6 1.6-4.2 3.8-4.8 6.4 5.6-.6 11-1 16 3.4zm28 0c6-7 14-12.5 24.5-16-1.7 3.6-3.9 5.8-6.9 7.4 3.6.6 6.2 2.2 7.8 4.8-4.2.6-8 .6-11.2 0 2.6 1.6 4.2 3.8 4.8 6.4-5.6-.6-11-1-16 3.4z',
      charcoal,
    ),
  ],
  feet: [
    fillShape(
      'M38 85.2l9.6 0c.8 0 1.4.6 1.4 1.4l0 1c0 .8-.6 1.4-1.4 1.4l-3.2 0 0 2.4-3.2 0 0-2.4-3.2 0c-.8 0-1.4-.6-1.4-1.4l0-1c0-.8.6-1.4 1.4-1.4zm14.4 0l9.6 0c.8 0 1.4.6 1.4 1.4l0 1c0 .8-.6 1.4-1.4 1.4l-3.2 0 0 2.4-3.2 0 0-2.4-3.2 0c-.8 0-1.4-.6-1.4-1.4l0-1c0-.8.6-1.4 1.4-1.4z',
      charcoal,
    ),
  ],
  body: [
    fillShape(
      'M30 36l40 0c1.8 0 2.5 1.5 2.5 4l0 14c0 6 1.5 10 1.5 15 0 11.5-10.5 18-24 18-13.5 0-24-6.5-24-18 0-5 1.5-9 1.5-15l0-14c0-2.5.7-4 2.5-4z',
      robeCream,
    ),
  ],
  limbL: [],
  limbR: [
    fillShape(
      'M71 47c4.5 2 6.4 7.5 6 13.5-.4 4.9-2.4 8.1-5.4 8.5-3 .4-4.2-3-4-8 .2-5.5 1.2-10.5 3.4-14z',
      sleeveBeige,
    ),
    fillShape(ovalPath([72.2, 69.4], 6.4), tenguRed),
  ],
  faceBack: [fillShape('M43 9.5l2.2-8.9c3-1.4 6.6-1.4 9.6 0l2.2 8.9z', charcoal)],
  head: [
    fillShape(
      'M50 6.5c12.5 0 22.5 7 22.8 20.5.2 9 .2 17-1.3 21-5.5 5-13 6.6-21.5 6.6-8.5 0-16-1.6-21.5-6.6-1.5-4-1.5-12-1.3-21 .3-13.5 10.3-20.5 22.8-20.5z',
      tenguRed,
    ),
  ],
  lidL: [fillShape(ovalPath([39.7, 27.5], 14.06), tenguRed)],
  lidR: [fillShape(ovalPath([60.49, 27.5], 14.06), tenguRed)],
};

/**
 * The limb pivots mirror each other at 50 - 21 = 29 and 50 + 21 = 71, just below the tops of the
 * arm paths, so both arms swing from the shoulder. `bodyBack` sits midway between the wing roots
 * at 36 and 64, which lets a pose spread both wings evenly by scaling. Each lid pivot is 27.5 -
 * 20.97 = 6.53 above its lid's centre. `headAnchor` is at y = 0 to clear the shape on top of the
 * head, whose straight sides reach up to 0.6.
 */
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
