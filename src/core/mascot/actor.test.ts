/*
 * Plays whole reactions on a mascot with real drawings and looks at what would be drawn. Time
 * passes only through pass, in steps of one frame, so no test waits for a clock. Poses, faces,
 * particles and lifecycle events are all read from one actor, whose render state changes in place.
 */
import { beforeAll, expect, test } from 'vitest';

import type { MascotState } from '../models/mascot';
import { MascotActor, type MascotLifecycle, type MascotManner } from './actor';
import type { MascotRig } from './rig';
import { rigFor } from './rigs';

let karasu: MascotRig;
// Loaded once, as the tests only hand the rig to their actors.
beforeAll(async () => {
  karasu = await rigFor('karasu');
});

const frame = 1000 / 60;

/**
 * The actor is dressed before anything is played, so it begins at rest in ambientIdle and reports
 * nothing yet.
 */
function actorWith(manner: Partial<MascotManner> = {}) {
  const events: MascotLifecycle[] = [];
  const actor = new MascotActor('karasu', 'ambientIdle', (event) => events.push(event));
  actor.behave({ isReduced: false, intensity: 'hype', jokes: true, ...manner });
  actor.dress(karasu);
  const pass = (time: number) => {
    // Whole frames only, so a little more time may pass than asked: 110 ms take 7 frames, about
    // 117 ms.
    for (let passed = 0; passed < time; passed += frame) actor.step(frame);
  };
  return { actor, events, pass, drawn: actor.renderState };
}

test('a level-up crouches, jumps higher than it lands, throws paper, and is over after its time', () => {
  const { actor, events, pass, drawn } = actorWith();
  // Can be taken out once and read again later, because the transforms are changed in place.
  const { root } = drawn.transforms;
  actor.play('econLevelUp');
  pass(110);
  // y grows downwards: above 0 the body crouches, and below 0 it is off the ground.
  expect(root.y).toBeGreaterThan(1);
  expect(root.scaleY).toBeLessThan(0.95);
  expect(drawn.drawnCount).toBeGreaterThan(10);
  pass(2500);
  expect(root.y).toBeCloseTo(-9.8, 1);
  expect(drawn.faces).toMatchObject({ eyes: 'sparkle', beak: 'grinWide' });
  pass(4000);
  expect(drawn.faces).toMatchObject({ eyes: 'neutral', beak: 'neutral' });
  expect(root.y).toBeCloseTo(0, 1);
  // The return to ambientIdle has no started event, because it comes from the hold running out and
  // not from play.
  expect(events.map(({ kind, state }) => `${kind} ${state}`)).toEqual([
    'started econLevelUp',
    'settled econLevelUp',
    'decayed econLevelUp',
    'settled ambientIdle',
  ]);
});

test('a wing that begins to wave, and one that has waved, do not leap', () => {
  const { actor, pass, drawn } = actorWith();
  const { limbR } = drawn.transforms;
  pass(500);
  actor.play('greetMorning');
  const turns: number[] = [];
  for (let time = 0; time < 4000; time += frame) {
    const before = limbR.rotate;
    // One frame at a time, so that the greatest leap between two pictures is found, both when the
    // wave begins and when it gives way to the idle pose.
    pass(frame);
    turns.push(Math.abs(limbR.rotate - before));
  }
  expect(drawn.faces.eyes).toBe('neutral'); // the greeting is over
  expect(Math.max(...turns)).toBeLessThan(8);
});

test('with reduced motion it changes its face at once, keeps its feet on the ground and throws nothing', () => {
  const { actor, pass, drawn } = actorWith({ isReduced: true });
  actor.play('econLevelUp');
  // Read before any step: with reduced motion play itself brings the faces to their end.
  expect(drawn.faces.eyes).toBe('sparkle');
  expect(drawn.faceWeights.beak).toBe(1);
  const heights: number[] = [];
  for (let time = 0; time < 1000; time += frame) {
    pass(frame);
    heights.push(drawn.transforms.root.y);
  }
  // The pose may still lift it a little, but far less than the -9.8 of the full level-up.
  expect(Math.min(...heights)).toBeGreaterThan(-3.3);
  expect(drawn.drawnCount).toBe(0);
});

// The same state shows another face where jokes are off, because its pose is then looked up
// without a language.
test.each<readonly [MascotState, boolean, string]>([
  ['memeSmug', true, 'smug'],
  ['memeSmug', false, 'sparkle'],
  ['memeUnbothered', true, 'bleh'], // works in Indonesian only
])('%s with jokes %s has %s eyes', (state, jokes, eyes) => {
  const { actor, pass, drawn } = actorWith({ jokes });
  actor.play(state);
  // Long enough for the lids to close and open again, since the eyes change in between.
  pass(300);
  expect(drawn.faces.eyes).toBe(eyes);
});

test('eyes change behind closed lids, also when two reactions follow each other closely', () => {
  const { actor, pass, drawn } = actorWith();
  actor.play('greetMorning');
  // Right after play the old eyes are still there, as the lids have yet to close.
  expect(drawn.faces.eyes).toBe('neutral');
  pass(130);
  expect(drawn.faces.eyes).toBe('closedHappy');
  actor.play('winCorrect'); // the lids are opening
  pass(400);
  expect(drawn.faces.eyes).toBe('sparkle');
  expect(drawn.lidLeft).toBe(0);
});

test('where the device bears no life, a mascot still shows what it feels, and then sleeps', () => {
  const { actor, pass, drawn } = actorWith();
  // Has to come before play, which decides by it whether the eyes change at once or behind the
  // lids.
  actor.grant = 'off';
  actor.play('teachPoint');
  expect(drawn.faces.eyes).toBe('neutral');
  expect(drawn.faces.brows).toBe('raised');
  // The arm is still on its way, so further steps are needed although the device grants no life.
  expect(actor.sleeps).toBe(false);
  pass(4000);
  expect(drawn.transforms.limbR.rotate).toBeCloseTo(-58, 1);
  expect(actor.sleeps).toBe(true);
});

// One minute of idling, in which a turn of the head beyond 2 counts as a fidget.
test.each([
  ['hype', true],
  ['subtle', false],
] as const)('an idle %s mascot has something to do: %s', (intensity, isBusy) => {
  const { pass, drawn } = actorWith({ intensity });
  let furthest = 0;
  for (let time = 0; time < 60_000; time += frame) {
    pass(frame);
    furthest = Math.max(furthest, Math.abs(drawn.transforms.head.rotate));
  }
  expect(furthest > 2).toBe(isBusy);
});
