/*
 * Runs an animator on held frames and fake timeouts and counts the pictures it asks for. The
 * helper gives it a budget with one full slot, lets time pass in steps of a sixtieth of a second
 * and returns the repaints in that span. The tests compare these counts while it idles, expresses
 * something, or is not watched.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { HeldFrames } from '../design/motion/held-frames';
import type { MascotCharacter } from '../models/mascot';
import { MascotAnimationBudget } from './animation-budget';
import { MascotAnimator, replayMascotState } from './animator';
import { rigFor } from './rigs';

let frames: HeldFrames;
beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  frames = new HeldFrames();
  await rigFor('karasu');
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

async function mascot(character: MascotCharacter = 'karasu') {
  const animator = new MascotAnimator(character);
  await rigFor(character);
  const budget = new MascotAnimationBudget({ mascotFullSlots: 1, mascotBlinkSlots: 1 });
  const stop = animator.live(budget);
  let pictures = 0;
  animator.watch(() => (pictures += 1));
  // Each step passes a frame and then the timers, so both the frame loop and its pauses move on:
  // 500 ms makes 30 steps.
  const drawnIn = (time: number) => {
    const before = pictures;
    for (let passed = 0; passed < time; passed += frame) {
      frames.pass(frame);
      vi.advanceTimersByTime(frame);
    }
    return pictures - before;
  };
  return { animator, budget, drawnIn, stop };
}

const frame = 1000 / 60;

test.each([
  ['karasu', 'breathes', 3],
  ['kitsune', 'swings its tail', 15],
] as const)('%s only %s: %i pictures a second, but all of what it expresses', async (...given) => {
  const [character, , most] = given;
  const { animator, drawnIn } = await mascot(character);
  drawnIn(1000);
  // Sorted from the quietest second to the busiest, so the seconds with a blink gather at the end,
  // beyond index 10.
  const seconds = Array.from({ length: 30 }, () => drawnIn(1000)).sort((a, b) => a - b);
  expect(seconds[0]).toBeGreaterThanOrEqual(most - 2);
  expect(seconds[10]).toBeLessThanOrEqual(most); // it also blinks
  replayMascotState(animator, 'winCorrect');
  expect(drawnIn(500)).toBe(30);
});

test.each(['ambientSleep', 'sysError'] as const)(
  'what never ends around a mascot in %s stands still when nobody is looking',
  async (state) => {
    const { animator, budget, drawnIn } = await mascot();
    replayMascotState(animator, state);
    drawnIn(5000);
    expect(animator.renderState.drawnCount).toBeGreaterThan(0);
    expect(drawnIn(1000)).toBeGreaterThan(4);
    budget.changeWatched(false);
    // Gives a running expression time to settle; the loop stops only after that.
    drawnIn(5000);
    expect(drawnIn(10_000)).toBe(0);
  },
);

test('stands still when nobody is looking, but never in the middle of what it expresses', async () => {
  const { animator, budget, drawnIn } = await mascot();
  drawnIn(1000);
  replayMascotState(animator, 'winCorrect');
  budget.changeWatched(false);
  // Unwatched alone does not stop the loop: until the actor has settled, every frame still draws.
  expect(drawnIn(500)).toBe(30);
  drawnIn(10_000);
  expect(drawnIn(10_000)).toBe(0);
  expect(animator.state).toBe('ambientIdle');
  // This tells each registered mascot its grant again, and that call wakes the stopped loop.
  budget.changeWatched(true);
  expect(drawnIn(1000)).toBeGreaterThan(2);
});
