import '../design/base.css';
import { afterEach, expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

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
async function showLine(isShown = true) {
  let bring!: (strokes: JsonObject) => void;
  const strokes = new Promise<JsonObject>((resolve) => (bring = resolve));
  const container = new Container([
    override(strokeSourceProvider, () => new StrokeSource(() => strokes)),
  ]);
  const drawn = (isVisible: boolean) => (
    <ProviderScope container={container}>
      <div inert={!isVisible}>
        <WrittenCharacter character="一" side={96} />
      </div>
    </ProviderScope>
  );
  const { rerender } = await render(drawn(isShown));
  return { bringStrokes: () => bring({ 一: line }), turnTo: () => rerender(drawn(true)) };
}

const states = () => document.getAnimations().map(({ playState }) => playState);

test('a character is printed until its strokes are there, and nothing moves when they come', async () => {
  const { bringStrokes } = await showLine();
  const print = page.getByText('一');
  const place = () => print.element().parentElement?.getBoundingClientRect();
  const before = place();
  expect(before).toMatchObject({ width: 96, height: 96 });
  await expect.element(print).toHaveStyle({ opacity: '1' });
  bringStrokes();
  await expect.poll(states).toEqual(['running']);
  await expect.element(print).toHaveStyle({ opacity: '0' });
  expect(place()).toEqual(before);
});

test('nothing is written where nobody looks', async () => {
  const { bringStrokes, turnTo } = await showLine(false);
  bringStrokes();
  await expect.poll(states).toEqual(['paused']);
  await turnTo();
  expect(states()).toEqual(['running']);
});

test('with reduced motion it stands there at once', async () => {
  document.documentElement.dataset.motion = 'reduced';
  const { bringStrokes } = await showLine();
  bringStrokes();
  await expect.element(page.getByText('一')).toHaveStyle({ opacity: '0' });
  expect(states()).toEqual([]);
});
