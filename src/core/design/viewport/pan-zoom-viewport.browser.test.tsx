/*
 * Tries the viewport in a real browser, with real taps, drags and key presses on two buttons
 * inside the content. Before each test a new controller and a new page are made, so the tests
 * share only the variables that the setup fills again.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page as screen, userEvent } from 'vitest/browser';

import { PanZoomController } from './pan-zoom-controller';
import { PanZoomViewport } from './pan-zoom-viewport';

const ueno = screen.getByRole('button', { name: 'Ueno' });
const ebisu = screen.getByRole('button', { name: 'Ebisu' });
let controller: PanZoomController;
let container: HTMLElement;
const press = vi.fn();

beforeEach(async () => {
  press.mockClear();
  // At scale 2 and offset -200, Ueno at 150 is drawn at 150 * 2 - 200 = 100, inside the 300 pixel
  // box, and Ebisu at 600 is drawn at 1000, far outside.
  controller = new PanZoomController({ offset: { x: -200, y: -200 }, scale: 2 });
  const station = (name: string, place: number) => (
    <button
      type="button"
      onClick={press}
      style={{ position: 'absolute', inset: `${place}px auto auto ${place}px` }}
    >
      {name}
    </button>
  );
  ({ container } = await render(
    <div style={{ width: 300, height: 300 }}>
      <PanZoomViewport controller={controller} contentSize={{ width: 800, height: 800 }}>
        {station('Ueno', 150)}
        {station('Ebisu', 600)}
      </PanZoomViewport>
    </div>,
  ));
});

test('a tap reaches the content where it is drawn, a drag moves it and presses nothing', async () => {
  await ueno.click();
  expect(press).toHaveBeenCalledOnce();
  const targetPosition = { x: 20, y: 20 };
  await userEvent.dragAndDrop(ueno, container, { targetPosition, steps: 5 });
  // Polled, because the content may glide on after the release. The drag ends 20 pixels from the
  // corner, and Ueno starts at 100 or beyond.
  await expect.poll(() => controller.view.offset.x).toBeLessThan(-250);
  expect(press).toHaveBeenCalledOnce();
});

// A move without a pressed button counts as letting go, with no speed. The later moves belong to
// no known finger, so the offset stays exactly where it was.
test('a mouse that was let go beyond the edge drags nothing', () => {
  const mouse = (type: string, clientX: number, buttons: number) =>
    ueno
      .element()
      .dispatchEvent(new PointerEvent(type, { clientX, buttons, pointerId: 1, bubbles: true }));
  mouse('pointerdown', 100, 1);
  for (const x of [70, 40, 10]) mouse('pointermove', x, 0);
  expect(controller.view.offset.x).toBe(-200);
});

test('what the keyboard reaches comes into view', async () => {
  // Puts the focus on Ueno, so that one Tab leads to Ebisu.
  await ueno.click();
  await userEvent.keyboard('{Tab}');
  await expect.element(ebisu).toHaveFocus();
  const { right, bottom } = ebisu.element().getBoundingClientRect();
  const box = container.getBoundingClientRect();
  // Ebisu lies beyond the right and lower edges, so it is moved just far enough for its own edges
  // to meet them at 300.
  expect([right - box.left, bottom - box.top]).toEqual(
    [300, 300].map((end) => expect.closeTo(end, 0)),
  );
});
