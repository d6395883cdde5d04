/*
 * Drives SnapSheet in a real browser with pointer events and keys, and reads from the screen where
 * it rests. The first test follows one sheet from its appearance to its dismissal; the second
 * checks that focus goes into the sheet and back to the button that opened it.
 */
import '../base.css';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page, userEvent } from 'vitest/browser';

import { SnapSheet } from './snap-sheet';

/** Where the sheet's upper edge is, as a share of the height, once it rests. */
const top = () => {
  const { y } = page.getByRole('region', { name: 'Details' }).element().getBoundingClientRect();
  // The box of the first test is 500 pixels high, so a sheet at half, 0.6 of it, has its edge at
  // 200 and gives 40; peek, 0.3, gives 70.
  return Math.round((y / 500) * 100);
};

test('a sheet rests at its heights, stays when the page scrolls, follows the finger and leaves once', async () => {
  const onDismissed = vi.fn();
  await render(
    <div style={{ contain: 'layout', position: 'fixed', inset: '0 0 auto', height: 500 }}>
      <div data-testid="page" style={{ height: '100%', overflow: 'auto' }}>
        <div style={{ height: 2000 }} />
        <SnapSheet
          label="Details"
          initialSnap="half"
          snaps={['peek', 'half']}
          onDismissed={onDismissed}
        >
          <p>Six steps</p>
        </SnapSheet>
      </div>
    </div>,
  );
  await expect.poll(top).toBe(40);
  page.getByTestId('page').element().scrollTop = 300;
  expect(top()).toBe(40);

  const grip = page.getByRole('button', { name: 'Close' }).element();
  const touch = (type: string, clientY: number) =>
    grip.dispatchEvent(new PointerEvent(type, { clientY, pointerId: 1, bubbles: true }));
  touch('pointerdown', 200);
  // 130 of 500 pixels are 0.26, which takes the sheet from 0.6 to 0.34 and its edge to 66. Let go
  // there, peek at 0.3 is nearer than half.
  touch('pointermove', 330);
  expect(top()).toBe(66);
  touch('pointercancel', 330);
  await expect.poll(top).toBe(70);

  (grip as HTMLElement).focus();
  await userEvent.keyboard('{ArrowUp}');
  await expect.poll(top).toBe(40);
  // The mock does not remove the sheet, so the second Escape can still reach it and must not
  // report again.
  await userEvent.keyboard('{Escape}{Escape}');
  await expect.poll(() => onDismissed).toHaveBeenCalledTimes(1);
});

function Opener() {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <button type="button" onClick={() => setOpen(true)}>
        Open
      </button>
      {isOpen && (
        <SnapSheet
          label="Details"
          initialSnap="half"
          snaps={['half']}
          onDismissed={() => setOpen(false)}
        >
          <button type="button">Start</button>
        </SnapSheet>
      )}
    </>
  );
}

test('the keyboard goes on in the sheet, and then where it was', async () => {
  await render(<Opener />);
  const opener = page.getByRole('button', { name: 'Open' });
  (opener.element() as HTMLElement).focus();
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByRole('region', { name: 'Details' })).toHaveFocus();
  await userEvent.keyboard('{Escape}');
  await expect.element(opener).toHaveFocus();
});
