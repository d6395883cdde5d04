/*
 * Draws the karasu's glasses for each look of its face, starting from the centres of the two
 * lenses. The clear variants are made of glass, frame and highlights, all placed relative to those
 * centres, so a variant for a shifted face needs only two other points. The glint variant uses the
 * same glass and frame, but its streaks have fixed coordinates that fit the usual centres alone.
 * The shapes are made once, when the module loads, which is why the helpers and the two centres
 * come before the table.
 */
import type { FaceVariants } from '../rig';
import { fillShape, ovalPath, strokeShape, type MascotShape, type Point } from '../shapes';
import { ink, lens, plumage, white } from './colors';

/**
 * As const keeps the type at the literal 'round'; a plain string would be too wide for an option
 * that accepts only certain caps.
 */
const round = { cap: 'round' } as const;

/**
 * 14.2 is the full width, so the glass reaches 7.1 from its centre. That is just where the rim
 * begins: its line runs at 8.3 and is 2.4 wide, so it covers 7.1 to 9.5. Change one of these sizes
 * and a gap or an overlap appears.
 */
const lenses = (left: Point, right: Point, color: string, opacity: number): MascotShape[] =>
  [left, right].map((centre) => fillShape(ovalPath(centre, 14.2), color, { opacity }));

/**
 * Here left and right are x values and not the points of the same name below. The y of the left
 * lens serves for both, so the centres must be level, or the right rim would part from its glass.
 */
function frame([left, y]: Point, [right]: Point): MascotShape[] {
  // Runs from rim to rim, as 8.3 is half of the 16.6 that a rim measures. With the usual centres
  // it goes from 47.1 to 53.1, with its control point at x 50.1 and 2 above the centres, which
  // gives it a slight arch.
  const bridge = `M${left + 8.3},${y - 0.6}Q${(left + right) / 2},${y - 2} ${right - 8.3},${y - 0.6}`;
  // A short stub outwards, to the left for side -1 and to the right for 1. It starts at 9.2, still
  // under the rim that reaches to 9.5, so no gap shows between them.
  const temple = (x: number, side: 1 | -1) =>
    `M${x + 9.2 * side},${y - 0.5}L${x + 11.9 * side},${y - 0.9}`;
  return [
    strokeShape(ovalPath([left, y], 16.6), ink, 2.4),
    strokeShape(ovalPath([right, y], 16.6), ink, 2.4),
    strokeShape(bridge, ink, 2.2, round),
    strokeShape(temple(left, -1), ink, 2.2, round),
    strokeShape(temple(right, 1), ink, 2.2, round),
  ];
}

/**
 * Both ends lie 5.3 from the centre, since 4.98² + 1.81² is about 5.3², so the arc follows the rim
 * along the upper left. At a width of 1.3 it reaches 5.95 and stays inside the glass.
 */
const highlight = ([x, y]: Point): MascotShape =>
  strokeShape(`M${x - 4.98},${y - 1.81}A5.3,5.3 0 0 1 ${x - 1.81},${y - 4.98}`, white, 1.3, {
    opacity: 0.7,
    ...round,
  });

/**
 * The glass is mostly see-through at 0.32, so the eyes stay visible. The highlights come last, to
 * lie on top of it.
 */
const clear = (left: Point, right: Point): MascotShape[] => [
  ...lenses(left, right, lens, 0.32),
  ...frame(left, right),
  highlight(left),
  highlight(right),
];

/**
 * The paths are absolute, unlike those of highlight. The streaks on the right lens are those on
 * the left moved by 22.6, the distance between the usual centres (34.6 to 57.2, 37.8 to 60.4), so
 * they have to be moved by hand if left or right changes.
 */
const shine = (path: string, width: number, opacity: number) =>
  strokeShape(path, plumage, width, { opacity, ...round });

const left: Point = [38.8, 26.6];
const right: Point = [61.4, 26.6];

/**
 * Smug and cool move the glasses to where those faces look. Cool keeps the distance of 22.6
 * between the lenses, while smug widens it to 24.26, and the bridge stretches from 6 to 7.66
 * because its ends follow the centres.
 */
export const glasses: FaceVariants = {
  neutral: clear(left, right),
  /** The light catches the glass and hides the eyes. */
  glint: [
    ...lenses(left, right, white, 0.94),
    ...frame(left, right),
    shine('M34.6 32l7.4-10.2', 1.5, 0.55),
    shine('M37.8 33l5.6-7.8', 1, 0.4),
    shine('M57.2 32l7.4-10.2', 1.5, 0.55),
    shine('M60.4 33l5.6-7.8', 1, 0.4),
  ],
  none: [],
  smug: clear([44.33, 27.48], [68.59, 27.48]),
  cool: clear([43.13, 26.13], [65.73, 26.13]),
};
