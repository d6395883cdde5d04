/*
 * Checks the arithmetic of the bounds and the steering without a page. HeldFrames lets a test
 * decide how much animation time passes, so throws and springs run to their end at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { HeldFrames } from '../motion/held-frames';
import { insideBounds, clampScale, clampWithRubberBand } from './bounds';
import { PanZoomController } from './pan-zoom-controller';
import { steer } from './steering';

/**
 * At scale 1 the offset x may lie from 400 - 1000 = -600 to 0, and y is fixed at (400 - 300) / 2 =
 * 50.
 */
const frame = { viewport: { width: 400, height: 400 }, content: { width: 1000, height: 300 } };
const middle = { x: 200, y: 200 };
const still = { x: 0, y: 0 };

let frames: HeldFrames;
let isReduced = false;
beforeEach(() => {
  frames = new HeldFrames();
  isReduced = false;
});
afterEach(() => vi.unstubAllGlobals());

/**
 * The view starts inside its bounds, so y becomes 50 at scale 1. isReduced is read at each call,
 * so a test may change it at any time.
 */
function viewportAt(x: number, scale = 1) {
  const controller = new PanZoomController(insideBounds(frame, { offset: { x, y: 0 }, scale }));
  return {
    controller,
    fingers: steer(
      controller,
      () => frame,
      () => isReduced,
    ),
  };
}

// In the last row the content is drawn 2000 by 600, so y may lie from -200 to 0 and 40 is drawn
// back to 0.
test.each([
  ['inside', { x: -100, y: 0 }, 1, { x: -100, y: 50 }],
  ['beyond the left end', { x: 30, y: 0 }, 1, { x: 0, y: 50 }],
  ['beyond the right end', { x: -900, y: 0 }, 1, { x: -600, y: 50 }],
  ['larger than both sides', { x: 0, y: 40 }, 2, { x: 0, y: 0 }],
])('content %s finds its place', (_, offset, scale, expected) => {
  expect(insideBounds(frame, { offset, scale }).offset).toEqual(expected);
});

// 100 pixels beyond the end show as about 48, and 0.8 beyond the largest scale as about 0.39.
test('beyond an end the content gives less and less', () => {
  const pulled = clampWithRubberBand(frame, { offset: { x: 100, y: 50 }, scale: 1 });
  expect(pulled.offset.x).toBeCloseTo(48.35, 1);
  expect(clampScale(4)).toBeCloseTo(3.59, 1);
  expect(clampScale(0.1)).toBeGreaterThan(0.3);
});

test('what lies between the fingers stays there while they spread, and springs back when too large', () => {
  const { controller, fingers } = viewportAt(-300);
  fingers.started(middle);
  fingers.moved(middle, 2);
  // The point below the fingers lies 500 from the left of the content and 150 from its top.
  // Doubled, that is 1000 and 300, so the corner goes to 200 - 1000 and 200 - 300.
  expect(controller.view).toEqual({ scale: 2, offset: { x: -800, y: -100 } });
  fingers.moved(middle, 4);
  expect(controller.view.scale).toBeGreaterThan(3.2);
  fingers.ended(still);
  frames.pass(2000);
  // Exact, because the last step of the spring sets its target itself.
  expect(controller.view.scale).toBe(3.2);
});

// 80 is the first speed that throws. It carries the content only about 9 pixels, hence the upper
// limit of -280.
test.each([
  [60, 'stays'],
  [80, 'glides on'],
])('let go at %d pixels a second it %s', (speed, what) => {
  const { controller, fingers } = viewportAt(-300);
  fingers.started(middle);
  fingers.ended({ x: speed, y: 0 });
  frames.pass(3000);
  expect(controller.view.offset.x > -300).toBe(what === 'glides on');
  expect(controller.view.offset.x).toBeLessThan(-280);
});

test('thrown against an end it comes to rest exactly there', () => {
  const { controller, fingers } = viewportAt(-300);
  fingers.started(middle);
  // Without an end this throw would carry it some 650 pixels, but there are only 300 to go.
  fingers.ended({ x: 5000, y: 0 });
  frames.pass(3000);
  expect(controller.view.offset).toEqual({ x: 0, y: 50 });
});

test('thrown not quite along its edge it glides on all the same', () => {
  const { controller, fingers } = viewportAt(-300);
  fingers.started(middle);
  // y is fixed at 50, so its speed of 60 has to be dropped; otherwise the first frame would leave
  // the bounds and a spring would end the glide.
  fingers.ended({ x: 1000, y: 60 });
  frames.pass(3000);
  expect(controller.view.offset.x).toBeGreaterThan(-200);
  expect(controller.view.offset.y).toBe(50);
});

test('a new touch stops it at once', () => {
  const { controller, fingers } = viewportAt(-300);
  fingers.started(middle);
  fingers.ended({ x: 1000, y: 0 });
  frames.pass(50);
  fingers.started(middle);
  const { offset } = controller.view;
  frames.pass(1000);
  // Compares the object itself: the controller keeps its view as long as no different one is set.
  expect(controller.view.offset).toBe(offset);
});

test('where motion is reduced it is back in its bounds at once and cannot be thrown', () => {
  isReduced = true;
  const { controller, fingers } = viewportAt(0);
  fingers.started(middle);
  fingers.moved({ x: 300, y: 200 }, 1);
  // This speed leads away from the end and back into the content, where it could glide, so it is
  // the reduced motion that holds it.
  fingers.ended({ x: -900, y: 0 });
  expect(controller.view.offset).toEqual({ x: 0, y: 50 });
  frames.pass(1000);
  expect(controller.view.offset).toEqual({ x: 0, y: 50 });
});
