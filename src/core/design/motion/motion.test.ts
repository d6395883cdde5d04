import { readFileSync } from 'node:fs';

import { afterEach, expect, test, vi } from 'vitest';

import { overshootCurve, standardCurve, travelCurve, valueOnCurve } from './curves';
import { glide, rubberBand } from './glide';
import { HeldFrames } from './held-frames';
import { play } from './play';
import { calmSpring, lightSpring, springMotion } from './springs';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['standard', standardCurve, 0.25, 0.825],
  ['standard', standardCurve, 0.5, 0.972],
  ['travel', travelCurve, 0.5, 0.5],
  ['overshoot', overshootCurve, 0.5, 1.085],
  ['overshoot', overshootCurve, 1, 1],
  ['any curve before its start', travelCurve, -1, 0],
] as const)('%s curve at %d%.0s', (_, curve, time, value) => {
  expect(valueOnCurve(curve, time)).toBeCloseTo(value, 2);
});

test('a light spring goes too far and comes back, a calm one does not', () => {
  const highest = (spring: typeof lightSpring) => {
    const motion = springMotion(spring, 0, 1);
    return Math.max(...Array.from({ length: 400 }, (_, step) => motion(step / 100).position));
  };
  expect(highest(lightSpring)).toBeCloseTo(1.07, 2);
  expect(highest(calmSpring)).toBeLessThanOrEqual(1);
});

test.each([
  ['light', lightSpring],
  ['calm', calmSpring],
  ['critically damped', { mass: 1, stiffness: 100, damping: 20 }],
])('a %s spring takes up the speed it is given and obeys its own force', (_, spring) => {
  const motion = springMotion(spring, 5, 0, -40);
  expect(motion(0)).toEqual({ position: 5, velocity: -40 });
  const [before, now, after] = [0.0999, 0.1, 0.1001].map(motion);
  const force = -spring.stiffness * now!.position - spring.damping * now!.velocity;
  expect((after!.velocity - before!.velocity) / 0.0002).toBeCloseTo(force / spring.mass, 1);
  expect((after!.position - before!.position) / 0.0002).toBeCloseTo(now!.velocity, 3);
});

/** The seconds after which nobody sees it move any more. */
function restsAfter(motion: ReturnType<typeof springMotion>): number {
  for (let seconds = 0.01; ; seconds += 0.002) {
    const { position, velocity } = motion(seconds);
    if (Math.abs(position - 1) <= 0.001 && Math.abs(velocity) <= 0.001) return seconds;
  }
}

test('sheets rise along the calm spring', () => {
  const styles = readFileSync(new URL('../base.css', import.meta.url), 'utf8');
  const [, points = ''] = /--sheet-curve: linear\(([^)]+)\)/.exec(styles) ?? [];
  const motion = springMotion(calmSpring, 0, 1);
  const settled = restsAfter(motion);
  const drawn = points.split(',').map(Number);
  expect(drawn.length).toBeGreaterThan(10);
  for (const [index, point] of drawn.entries()) {
    const time = (index / (drawn.length - 1)) * settled;
    expect(point, `point ${index}`).toBeCloseTo(motion(time).position, 2);
  }
});

test('only an animation that reaches its end reports it', () => {
  const frames = new HeldFrames();
  const [ended, stopped] = [vi.fn(), vi.fn()];
  const drawn: number[] = [];
  play({ duration: 200, draw: (progress) => drawn.push(progress), done: ended });
  const stop = play({ duration: 200, draw: () => {}, done: stopped });
  const stopGlide = glide({ from: 0, to: 1, tolerance: 0.01, draw: () => {}, done: stopped });
  frames.pass(100);
  expect(drawn.at(-1)).toBeCloseTo(0.5);
  stop();
  stopGlide();
  frames.pass(2000);
  expect(drawn.at(-1)).toBe(1);
  expect(ended).toHaveBeenCalledOnce();
  expect(stopped).not.toHaveBeenCalled();
});

test.each([
  [0, 80, 0],
  [100, 400, 48.35],
  [-100, 400, -48.35],
  [1e9, 80, 80],
  [5, 0, 0],
])('pulled %d beyond an end that gives at most %d', (distance, limit, given) => {
  expect(rubberBand(distance, limit)).toBeCloseTo(given, 2);
});
