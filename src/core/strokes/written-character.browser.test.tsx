import '../design/base.css';
import { afterEach, expect, test } from 'vitest';
import { render } from 'vitest-browser-react';

import type { JsonObject } from '../records/json/values';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { ProviderScope } from '../state/react';
import { StrokeSource, strokeSourceProvider } from './stroke-source';
import { WrittenCharacter } from './written-character';

const line = {
  strokes: ['M100 400L900 400L900 440L100 440Z'],
  medians: [
    [
      [100, 420],
      [900, 420],
    ],
  ],
};

afterEach(() => document.documentElement.removeAttribute('data-motion'));

/** Shows 一, and gives the way to bring its strokes. */
async function showLine({ isShown = true, still = false } = {}) {
  let bring!: (strokes: JsonObject) => void;
  const strokes = new Promise<JsonObject>((resolve) => (bring = resolve));
  const container = new Container([
    override(strokeSourceProvider, () => new StrokeSource(() => strokes)),
  ]);
  const drawn = (isVisible: boolean) => (
    <ProviderScope container={container}>
      <div inert={!isVisible}>
        <WrittenCharacter character="一" side={96} still={still} />
      </div>
    </ProviderScope>
  );
  const { rerender, container: box } = await render(drawn(isShown));
  return {
    bringStrokes: () => bring({ 一: line }),
    turnTo: () => rerender(drawn(true)),
    square: () => box.querySelector('[lang=ja]')?.getBoundingClientRect(),
    isPrinted: () => box.querySelector('text') !== null,
  };
}

const states = () => document.getAnimations().map(({ playState }) => playState);

test('a character is printed until its strokes are there, and nothing moves when they come', async () => {
  const { bringStrokes, square, isPrinted } = await showLine();
  const before = square();
  expect(before).toMatchObject({ width: 96, height: 96 });
  expect(isPrinted()).toBe(true);
  bringStrokes();
  await expect.poll(states).toEqual(['running']);
  expect(isPrinted()).toBe(false);
  expect(square()).toEqual(before);
});

test('nothing is written where nobody looks', async () => {
  const { bringStrokes, turnTo } = await showLine({ isShown: false });
  bringStrokes();
  await expect.poll(states).toEqual(['paused']);
  await turnTo();
  expect(states()).toEqual(['running']);
});

test.each([
  ['with reduced motion', 'reduced', false],
  ['as one among many', 'full', true],
])('%s it stands there at once', async (_, motion, still) => {
  document.documentElement.dataset.motion = motion;
  const { bringStrokes, isPrinted } = await showLine({ still });
  bringStrokes();
  await expect.poll(isPrinted).toBe(false);
  expect(states()).toEqual([]);
});
