/*
 * Checks the painters without a screen, by running them against a recorded canvas and comparing
 * its steps, kept as text such as translate(120,50), with places, colours or opacities worked out
 * by hand. The geometry and counting helpers are called directly. The expected strings hold the
 * order of drawing too, so the same picture made by other calls can fail here.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';

import { spectacleTable } from '../celebrations/spectacles';
import { confettiFallPainter, confettiPieces, confettiRestPainter } from './confetti';
import { glyphScale, toGrid, toPixels } from './glyph';
import { drawInk } from './ink';
import type { Painter, Size } from './painter';
import { particleFieldPainter, particleRestPainter } from './particle-field';
import { particleBudget, spawnParticles } from './particles';
import { recordedCanvas } from './recorded-canvas';
import {
  extended,
  lastStrokePainter,
  lengthOf,
  strokeOrderPainter,
  type StrokeOrder,
} from './stroke-order';

function stepsOf(painter: Painter, size: Size, kind: string): readonly string[] {
  // The kind is a prefix; an empty one keeps the whole recording.
  const { canvas, steps } = recordedCanvas();
  painter(canvas, size);
  return steps.filter((step) => step.startsWith(kind));
}

describe('confetti', () => {
  const piece = { x: 0.5, delay: 0.35, size: 10, round: true, spin: 1, sway: 0.1 };
  const area = { width: 200, height: 100 };

  // The delay is taken out of the way: 0.675 gives (0.675 - 0.35) / 0.65 = 0.5, where the sway is
  // full. So x is (0.5 + 0.1) * 200 = 120 and y is 0.5 * (100 + 2 * 10) - 10 = 50. At a way of
  // exactly 0 or 1 nothing is drawn.
  test.each([
    ['before its start', 0.35, []],
    ['half way, blown aside', 0.675, ['translate(120,50)']],
    ['at the end', 1, []],
  ])('%s', (_, progress, places) => {
    expect(stepsOf(confettiFallPainter([piece], ['red'], progress), area, 'translate')).toEqual(
      places,
    );
  });

  test('at rest it lies in a ring of two depths', () => {
    const painter = confettiRestPainter([piece, piece], ['red']);
    expect(stepsOf(painter, area, 'translate')).toEqual(['translate(190,50)', 'translate(20,50)']);
  });

  test('a seed always throws the same pieces', () => {
    expect(confettiPieces(24, 7)).toEqual(confettiPieces(24, 7));
    expect(confettiPieces(24, 7)).not.toEqual(confettiPieces(24, 8));
  });
});

describe('particles', () => {
  // The scale is held between 0 and 1, so 7 counts as 1. Half of one particle still gives one, yet
  // a limit or wish of zero stays zero.
  test.each([
    [36, 34, 1, 34],
    [36, 34, 0.5, 17],
    [10, 34, 0.5, 5],
    [36, 1, 0.5, 1],
    [0, 34, 1, 0],
    [36, 0, 1, 0],
    [36, 34, 7, 34],
  ])('a limit of %d, %d wanted at %d gives %d', (limit, wanted, scale, count) => {
    expect(particleBudget(limit, wanted, scale)).toBe(count);
  });

  const spec = spectacleTable.stationCleared.particles;
  const particle = { angle: 0, speed: 1, size: 8, spin: 0, delay: 0, gravity: 1 };
  const field = { spec, particles: [particle, particle], colors: ['red'] };
  const area = { width: 200, height: 300 };

  // They fade over the last 0.4 of the way: 0.8 leaves 0.2 / 0.4 = 0.5.
  test.each([
    [0, []],
    [0.4, ['1', '1']],
    [0.8, ['0.5', '0.5']],
    [1, []],
  ])('at %d of the way they are as clear as %j', (progress, opacities) => {
    const steps = stepsOf(particleFieldPainter(field, progress), area, 'globalAlpha=');
    expect(steps).toEqual(opacities.map((opacity) => `globalAlpha=${opacity}`));
  });

  test('they fly outward and then fall', () => {
    const [early, late] = [0.4, 0.9].map(
      (progress) => stepsOf(particleFieldPainter(field, progress), area, 'translate')[0],
    );
    // Half the shorter side is 100 and the start is at 100, 120. At 0.4 the particle has flown 1 -
    // 0.6 ** 2 = 0.64 of that, and it falls only after 0.45. At 0.9 it has flown 0.99 and fallen
    // (0.45 / 0.55) ** 2 * 100 = 66.94.
    expect(early).toBe('translate(164,120)');
    expect(late).toBe('translate(199,186.94)');
  });

  test('at rest they lie round the place they would fly from', () => {
    const places = stepsOf(particleRestPainter(field), area, 'translate');
    expect(places).toEqual(['translate(152,120)', 'translate(62,120)']);
  });

  test('what rises never falls', () => {
    const rising = spawnParticles({ ...spec, flow: 'rise' }, 20, 7);
    expect(rising.every(({ gravity }) => gravity === 0)).toBe(true);
  });
});

describe('characters', () => {
  test('the grid lies above the lower margin', () => {
    const box = glyphScale(200, 0.07);
    // The margin of 14 pixels leaves 172 for 1024 units, and the origin stands 124 units above the
    // lower margin.
    expect(toPixels(box, [0, 0])[1]).toBeCloseTo(200 - 14 - (124 * 172) / 1024);
    const [x, y] = toGrid(box, toPixels(box, [512, 300]));
    expect([x, y]).toEqual([expect.closeTo(512), expect.closeTo(300)]);
  });

  test('the brush starts before a stroke and leaves after it', () => {
    const way = extended([
      [100, 0],
      [200, 0],
      [200, 50],
    ]);
    // Each end goes 90 units further along its own piece, which makes the length 190 + 140. A
    // single point has no direction and stays as it is.
    expect(way).toEqual([
      [10, 0],
      [200, 0],
      [200, 140],
    ]);
    expect(lengthOf(way)).toBe(330);
    expect(extended([[1, 1]])).toEqual([[1, 1]]);
  });
});

describe('a character of three strokes', () => {
  beforeEach(() => {
    // Turns a path into its plain outline text, so that the recorded steps name the stroke. Vitest
    // runs the returned function after each test.
    vi.stubGlobal('Path2D', String);
    return () => vi.unstubAllGlobals();
  });

  const order: StrokeOrder = {
    strokes: {
      outlines: ['one', 'two', 'dot'],
      medians: [
        [
          [0, 0],
          [9, 0],
        ],
        [
          [0, 0],
          [0, 9],
        ],
        [[5, 5]],
      ],
    },
    palette: { ghost: 'ghost', ink: 'ink', highlight: 'light', trail: '', grid: '', badge: '' },
    strokesDone: 0,
    showGhost: false,
    showGrid: false,
    showNext: false,
    demoStroke: null,
    finished: false,
    textScale: 1,
  };

  /** Whole strokes as "ink one"; of those that are appearing, "part of two" and then its color. */
  function drawn(change: Partial<StrokeOrder>, share = 1): string {
    const changed = { ...order, ...change };
    return [strokeOrderPainter(changed), lastStrokePainter(changed, share)]
      .flatMap((painter) => stepsOf(painter, { width: 9, height: 9 }, ''))
      .filter((step) => /^(fill|clip|strokeStyle)/.test(step))
      .map((step) => step.replace(/clip\((.*)\)/, 'part of $1').replace(/fill\((.*)\)/, '$1'))
      .map((step) => step.replace(/.*Style=/, ''))
      .join(' ');
  }

  // demoStroke counts from 0: 1 shows the second stroke, with the first already in ink.
  test.each<readonly [string, Partial<StrokeOrder>, number, string]>([
    ['not begun', {}, 1, ''],
    ['the second appears', { strokesDone: 2 }, 0.5, 'ink one part of two ink'],
    ['a dot has no way to appear on', { strokesDone: 3 }, 0.5, 'ink one ink two ink dot'],
    ['all written, none is next', { strokesDone: 9, showNext: true }, 1, 'ink one ink two ink dot'],
    ['the next one is lit', { strokesDone: 1, showNext: true }, 1, 'light two ink one'],
    ['shows how', { demoStroke: 1 }, 0.5, 'ink one part of two light'],
    [
      'shows how, over what is written',
      { strokesDone: 2, demoStroke: 0 },
      1,
      'ink one ink two light one',
    ],
    [
      'over its ghost',
      { showGhost: true, strokesDone: 1 },
      1,
      'ghost one ghost two ghost dot ink one',
    ],
  ])('%s', (_, change, share, expected) => {
    expect(drawn(change, share)).toBe(expected);
  });
});

const point = { x: 10, y: 10, pressure: 1 };

// Two equal points have no length, so no piece joins them and only the dots remain. A joining
// piece has three lineTo and comes before the arc of its later point.
test.each([
  ['one point is no line yet', [point], []],
  ['a pen at rest leaves dots', [point, point], ['arc', 'arc']],
  [
    'a line has round ends',
    [point, { ...point, x: 30 }],
    ['arc', 'lineTo', 'lineTo', 'lineTo', 'arc'],
  ],
])('%s', (_, points, expected) => {
  const { canvas, steps } = recordedCanvas();
  drawInk(canvas, points, 'ink');
  expect(
    steps.map((step) => step.split('(')[0]).filter((step) => /arc|lineTo/.test(step ?? '')),
  ).toEqual(expected);
});
