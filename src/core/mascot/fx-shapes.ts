/*
 * Holds the drawing of each particle effect, with the place it starts from and its default tint.
 * The small helpers at the top turn numbers and path text into filled or stroked shapes, and the
 * fxLooks table calls them once, while the module loads. So the const helpers must stand above the
 * table, while bar may stand below it, because a function declaration is hoisted. Paths are drawn
 * around 0,0 and not at their place on the mascot, which is what origin is for.
 */
import { fillShape, ovalPath, strokeShape, type MascotShape, type Point } from './shapes';

/**
 * These names are the keys of fxLooks, whose Record type demands a look for every one, so a kind
 * added here does not compile until it has an entry there. The pose tables name them in the kind
 * of their fx entries.
 */
export type MascotFxKind =
  | 'confetti'
  | 'dust'
  | 'hearts'
  | 'noteMusic'
  | 'question'
  | 'shockBurst'
  | 'sparkle'
  | 'speedLines'
  | 'starsDaze'
  | 'steam'
  | 'sweat'
  | 'zzz';

/**
 * A role and not a colour value. Some poses write out a tint that equals the default in fxLooks,
 * such as companion for sparkle or info for sweat, so those entries would not follow if the
 * default changed.
 */
export type MascotFxTint =
  | 'accent'
  | 'companion'
  | 'success'
  | 'warning'
  | 'danger'
  | 'info'
  | 'letter'
  | 'neutral';

interface FxLook {
  /**
   * In the mascot's own coordinates, the ones its rig is drawn in: dust at 50,88 begins just where
   * the kappa has the pivot of its feet. A pose can give another, as loseFail does for sweat with
   * 62,8 in place of 70,22.
   */
  readonly origin: Point;
  readonly tint: MascotFxTint;
  /**
   * More than one where a single path can't do it: the question mark is a stroked hook with a
   * filled dot, and the note is a head, a stem and a flag.
   */
  readonly shapes: readonly MascotShape[];
}

const tinted = ''; // particles take the colour of their tint
const fill = (path: string, opacity = 1) => fillShape(path, tinted, { opacity });
/**
 * The round cap adds half the width at both ends, so a speed line drawn from 0 to 5.5 at width 1.1
 * is 6.6 long. It sets no join, which is why zzz and shockBurst, whose corners need one, call
 * strokeShape themselves.
 */
const line = (path: string, width: number, opacity = 1) =>
  strokeShape(path, tinted, width, { opacity, cap: 'round' });

/**
 * Takes x and y in turn, so the list needs an even length. SVG reads further pairs after M as
 * straight lines: 0, -2.4, 0.7, -0.7 becomes "M0 -2.4 0.7 -0.7", a move and then a line, and Z
 * draws the last edge back to the first point.
 */
const star = (points: readonly number[]) => `M${points.join(' ')}Z`;

/** What each effect throws, and where it begins if its pose does not say. */
export const fxLooks: Readonly<Record<MascotFxKind, FxLook>> = {
  sparkle: {
    origin: [50, 26],
    tint: 'companion',
    shapes: [
      fill(star([0, -2.4, 0.7, -0.7, 2.4, 0, 0.7, 0.7, 0, 2.4, -0.7, 0.7, -2.4, 0, -0.7, -0.7])),
    ],
  },
  confetti: {
    origin: [50, 18],
    tint: 'accent',
    shapes: [fill(bar(-1.3, -0.9, 2.6, 1.8, 0.4))],
  },
  sweat: {
    origin: [70, 22],
    tint: 'info',
    shapes: [fill('M0-2.2C1.5-.2 2 1 2 1.9A2 2 0 1 1-2 1.9C-2 1-1.5-.2 0-2.2Z', 0.85)],
  },
  speedLines: { origin: [50, 50], tint: 'neutral', shapes: [line('M0 0H5.5', 1.1, 0.7)] },
  shockBurst: {
    origin: [50, 30],
    tint: 'warning',
    shapes: [
      strokeShape(
        star([
          0, -3.4, 0.9, -1.2, 3.2, -1.1, 1.4, 0.4, 2, 2.8, 0, 1.4, -2, 2.8, -1.4, 0.4, -3.2, -1.1,
          -0.9, -1.2,
        ]),
        tinted,
        0.9,
        { join: 'round' },
      ),
    ],
  },
  hearts: {
    origin: [50, 24],
    tint: 'danger',
    shapes: [
      fill(
        'M0 1.9C-2.6 0-2.4-1.9-1.2-2.3C-.5-2.5 0-2 0-1.5C0-2 .5-2.5 1.2-2.3C2.4-1.9 2.6 0 0 1.9Z',
      ),
    ],
  },
  question: {
    origin: [72, 18],
    tint: 'letter',
    shapes: [line('M-1.6-1.6A1.9 1.9 0 1 1 .5.4Q0 .7 0 1.4', 1.1), fill(ovalPath([0, 3], 1.4))],
  },
  zzz: {
    origin: [70, 18],
    tint: 'letter',
    shapes: [strokeShape('M-1.6-1.4H1.6L-1.6 1.4H1.6', tinted, 1, { cap: 'round', join: 'round' })],
  },
  dust: { origin: [50, 88], tint: 'neutral', shapes: [fill(ovalPath([0, 0], 2.8), 0.5)] },
  steam: {
    origin: [50, 16],
    tint: 'neutral',
    shapes: [line('M0 3C-1.4 1.6 1.4.2 0-1.2C-1.4-2.6 1.4-4 0-5.4', 1, 0.6)],
  },
  starsDaze: {
    origin: [50, 12],
    tint: 'warning',
    shapes: [
      fill(
        star([
          0, -1.9, 0.5, -0.6, 1.9, -0.6, 0.8, 0.3, 1.2, 1.7, 0, 0.9, -1.2, 1.7, -0.8, 0.3, -1.9,
          -0.6, -0.5, -0.6,
        ]),
      ),
    ],
  },
  noteMusic: {
    origin: [68, 22],
    tint: 'accent',
    shapes: [
      fill(ovalPath([-0.8, 1.8], 1.8, 2.4)),
      fill(bar(0.15, -2.4, 0.8, 4.4, 0.3)),
      fill('M.95-2.4Q2.6-1.8 2.4-.2Q2-1.2 .95-1.3Z'),
    ],
  },
};

/** A rectangle with round corners. */
function bar(x: number, y: number, width: number, height: number, radius: number): string {
  // A quarter circle relative to where the path stands. The signs of dx and dy choose which corner
  // it rounds, and the sweep flag 1 suits a path that runs clockwise on the screen; with 0 the
  // corners would bend inwards.
  const corner = (dx: number, dy: number) => `a${radius} ${radius} 0 0 1 ${dx} ${dy}`;
  // The straight parts left between the corners. Confetti is 2.6 by 1.8 with radius 0.4, which
  // leaves 1.8 and 1. The radius must not exceed half the shorter side, or these turn negative and
  // the edges run backwards.
  const [across, down] = [width - 2 * radius, height - 2 * radius];
  // Begins after the top left corner, then draws the top edge, the top right corner and the right
  // edge. For confetti that is from -0.9,-0.9 to 1.3,0.5.
  const start = `M${x + radius} ${y}h${across}${corner(radius, radius)}v${down}`;
  // The bottom and the left edge go back by the same lengths, and the four corner offsets cancel
  // out, so the path ends where it began and Z adds no edge of its own.
  return `${start}${corner(-radius, radius)}h${-across}${corner(-radius, -radius)}v${-down}${corner(radius, -radius)}Z`;
}
