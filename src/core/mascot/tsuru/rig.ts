/*
 * Puts the crane together: fixed shapes for each layer, the points the layers turn about, the
 * variants of its face and its poses. All of it shares one coordinate space with the middle at x =
 * 50, so shapes, pivots and poses have to be changed with each other in mind. The left arm is not
 * among the layers: it comes from the hands variants, which can fold both arms, while the right
 * arm is a layer that a pose can hide.
 */
import type { MascotRig } from '../rig';
import { fillShape, ovalPath } from '../shapes';
import { beak } from './beak';
import { brows } from './brows';
import { crown, hood, ink, plumage } from './colors';
import { eyes } from './eyes';
import { hands } from './hands';
import { poses } from './poses';

/**
 * Reads layers and pivots, which are declared further down, so it can be called only once this
 * module has finished loading; a call above them while it loads would throw. Each call makes a new
 * outer object around the same layers, pivots and poses, so a change made to those through one rig
 * shows in all of them. The crane has no prop, glasses or lids variants: these slots hold an empty
 * neutral, and its lids are the layers lidL and lidR.
 */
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

/**
 * The right arm is the neutral left arm of hands.ts mirrored about x = 50, starting at 69.4 where
 * the other starts at 30.6, so the two paths must be edited together. limbL stays empty, or the
 * left arm would be drawn twice. In the feet path the legs run down, right and up, which is
 * counterclockwise, and the arcs have sweep flag 0 to match. Each leg ends at 88.4, inside its
 * foot, which spans 87.5 to 90.5. The lids have the colour of the hood, so a closed lid blends
 * into the head.
 */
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
      'M33 34l34 0c1.8 0 2.6 2 2.6 4l0 14c0 5.4 1.4 10.6 1.4 16 0 9-10.7 12.5-21 12.5-10.3 0-21-3.5-21-12.5 0-5.4 1.4-10.6 1.4-16l0-14c0-2 .8-4 2.6-4z',
      plumage,
    ),
    fillShape('M38 40l24 0c-1 6-6 11-12 15-6-4-11-9-12-15z', hood),
  ],
  limbL: [],
  limbR: [
    fillShape(
      'M69.4 45c4.5 4.3 6.9 10.3 7.2 16.5.3 5.8-2.5 11.4-7.1 15-1.4-5.4-2.1-10.9-2.1-16.5 0-5.1.7-10.1 2-15z',
      hood,
    ),
  ],
  faceBack: [],
  head: [
    // Keeps off the edge of the hood, or it shines through as a seam.
    fillShape(
      'M50 7c10.5 0 19 7.5 19.8 19 .1 5.5-.1 10.7-.6 16-.6 4-10.2 5.4-19.2 5.4-9 0-18.6-1.4-19.2-5.4-.5-5.3-.7-10.5-.6-16 .8-11.5 9.3-19 19.8-19z',
      plumage,
    ),
    fillShape(
      'M30.2 25c.8-8 4.8-13 11.4-15.4 2.6-.8 5.4-1 8.4-1 3 0 5.8.2 8.4 1 6.6 2.4 10.6 7.4 11.4 15.4.5 6 .4 11.5-.2 17-.6 4.4-10.6 5.8-19.6 5.8-9 0-19-1.4-19.6-5.8-.6-5.5-.7-11-.2-17z',
      hood,
    ),
    fillShape(
      'M48.8 5.4c4.2 0 8 2 7.6 5-.2 1.8-3.8 2.3-7.6 2.2-3.8.1-7.4-.4-7.6-2.2-.4-3 3.4-5 7.6-5z',
      crown,
    ),
  ],
  lidL: [fillShape(ovalPath([40.37, 29], 13.22), hood)],
  lidR: [fillShape(ovalPath([59.8, 29], 13.22), hood)],
};

/**
 * Points in the same coordinates as the shapes, so a shape that moves needs its pivot moved too.
 * The shadow turns about the centre of its oval, and the arms about their upper ends, mirrored at
 * 30.6 and 69.4. The head turns at the neck: with rotate 8 in degrees, the top of the crown, 36.6
 * above the pivot, swings about 5 units sideways. The lids share the x of their circles, but their
 * pivots lie at 22.89, which is 6.11 above the centres at 29.
 */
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
