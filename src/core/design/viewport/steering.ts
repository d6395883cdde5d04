/*
 * Turns what fingers, wheel and focus ask into views on the controller. A gesture runs from
 * started through moved to ended: started remembers the view and the place, moved works from
 * these, and ended lets the content rest, spring back or glide on. Wheel and focus go through
 * zoomed and scrolled, which stay within the bounds at once. One animation runs at a time, and its
 * cancel function is kept in stop, which new input calls first.
 */
import { eachFrame } from '../motion/frames';
import { glide } from '../motion/glide';
import { springFor } from '../motion/springs';
import {
  insideBounds,
  isSameView,
  pinched,
  clampScale,
  clampWithRubberBand,
  type Frame,
  type Point,
  type View,
} from './bounds';
import type { FingerEvents } from './fingers';
import type { PanZoomController } from './pan-zoom-controller';

interface Steering extends FingerEvents {
  readonly zoomed: (middle: Point, growth: number) => void;
  readonly scrolled: (distance: Point) => void;
  readonly stop: () => void;
}

/** Speeds in pixels a second: from the first on a release throws the content, at the second it stops. */
const throwing = 80;
/**
 * Lies below the throwing speed, so the slowest throw still glides: from 80 down to 12 takes about
 * a quarter of a second.
 */
const resting = 12;
/** The share of its speed that thrown content keeps for a second. */
const kept = 0.0005;

/** Moves what a viewport shows, as fingers and wheel ask. */
export function steer(
  controller: PanZoomController,
  frame: () => Frame,
  isReduced: () => boolean,
): Steering {
  // Does nothing until an animation has begun, and afterwards cancels the latest one.
  let stop = () => {};
  let start = controller.view;
  let pressed: Point = { x: 0, y: 0 };

  const animateViewportTo = (to: View) => {
    const from = controller.view;
    const spring = springFor(isReduced());
    // The last step sets the target itself, because interpolated numbers can miss it by a rounding
    // error, and isSameView compares exactly.
    const draw = (share: number) => controller.set(share === 1 ? to : between(from, to, share));
    stop = glide({ spring, from: 0, to: 1, tolerance: 0.001, draw });
  };

  const flingViewport = (thrown: Point) => {
    const velocity = withoutDeadEnds(thrown);
    let last = 0;
    stop = eachFrame((elapsed) => {
      const seconds = (elapsed - last) / 1000;
      last = elapsed;
      // Hangs on the time since the release, not on the number of frames. Thrown at 1000, the
      // content is down to about 22 after half a second and stops soon after, some 130 pixels
      // further on.
      const slowed = kept ** (elapsed / 1000);
      const { offset, scale } = controller.view;
      const x = offset.x + velocity.x * slowed * seconds;
      const y = offset.y + velocity.y * slowed * seconds;
      const next = { scale, offset: { x, y } };
      const inside = insideBounds(frame(), next);
      // At an edge a spring takes over. It stores its own cancel function in stop, and returning
      // false ends this loop, so the two do not both move the content.
      if (!isSameView(next, inside)) {
        animateViewportTo(inside);
        return false;
      }
      controller.set(next);
      return Math.hypot(velocity.x, velocity.y) * slowed >= resting;
    });
  };

  /** Nobody throws quite straight: along an edge, the little that leads beyond it must not end it all. */
  const withoutDeadEnds = ({ x, y }: Point): Point => {
    // Tries one pixel in the thrown direction and drops the speed along a side where the bounds
    // push it back. Content 300 high in a viewport of 400 stands at y 50: 51 is clamped to 50, so
    // y gets no speed and x glides on.
    const { offset, scale } = controller.view;
    const ahead = { x: offset.x + Math.sign(x), y: offset.y + Math.sign(y) };
    const inside = insideBounds(frame(), { scale, offset: ahead }).offset;
    return { x: inside.x === offset.x ? 0 : x, y: inside.y === offset.y ? 0 : y };
  };

  return {
    // Looks up the variable at each call; handing out its first value would cancel nothing.
    stop: () => stop(),
    started(middle) {
      stop();
      start = controller.view;
      pressed = middle;
    },
    moved(middle, growth) {
      // Measured from the view at started, not from the last one, so moves do not add up: growth 2
      // and then 4 ask for scale 2 and then 4.
      const scale = clampScale(start.scale * growth);
      controller.set(clampWithRubberBand(frame(), pinched(start, pressed, middle, scale)));
    },
    ended(velocity) {
      const inside = insideBounds(frame(), controller.view);
      if (isReduced()) controller.set(inside);
      else if (!isSameView(inside, controller.view)) animateViewportTo(inside);
      else if (Math.hypot(velocity.x, velocity.y) >= throwing) flingViewport(velocity);
    },
    zoomed(middle, growth) {
      stop();
      const { view } = controller;
      // The scale is clamped before pinched uses it. Otherwise the offset would belong to a scale
      // that is not shown, and the content would slip away from the pointer at the limits.
      const { scale } = insideBounds(frame(), { ...view, scale: view.scale * growth });
      controller.set(insideBounds(frame(), pinched(view, middle, middle, scale)));
    },
    scrolled({ x, y }) {
      stop();
      const { offset, scale } = controller.view;
      const next = { scale, offset: { x: offset.x - x, y: offset.y - y } };
      controller.set(insideBounds(frame(), next));
    },
  };
}

function between(from: View, to: View, share: number): View {
  const at = (start: number, end: number) => start + (end - start) * share;
  return {
    scale: at(from.scale, to.scale),
    offset: { x: at(from.offset.x, to.offset.x), y: at(from.offset.y, to.offset.y) },
  };
}
