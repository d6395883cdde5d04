import '../base.css';
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { PullToRefresh } from './pull-to-refresh';

const touch = (type: string, clientY: number, fingers = 1) => {
  const target = page.getByText('Words').element();
  const touches = Array.from(
    { length: fingers },
    (_, identifier) => new Touch({ identifier, target, clientY }),
  );
  target.dispatchEvent(new TouchEvent(type, { touches, bubbles: true }));
};
const pullOn = (distance: number) => {
  for (let y = 10; y <= distance; y += 10) touch('touchmove', y);
  touch('touchend', distance);
};
const pull = (distance: number) => {
  touch('touchstart', 0);
  pullOn(distance);
};

test('only a long pull at the top of the list refreshes it, and one at a time', async () => {
  let finish = () => {};
  const onRefresh = vi.fn(() => new Promise<void>((done) => (finish = done)));
  await render(
    <div data-testid="list" style={{ height: 100, overflow: 'auto' }}>
      <PullToRefresh onRefresh={onRefresh}>
        <p style={{ height: 900 }}>Words</p>
      </PullToRefresh>
    </div>,
  );
  const list = page.getByTestId('list').element();

  pull(100);
  list.scrollTop = 50;
  pull(300);
  expect(onRefresh).toHaveBeenCalledTimes(0);

  list.scrollTop = 0;
  touch('touchstart', 400);
  touch('touchmove', 0);
  list.scrollTop = 400; // as the browser does meanwhile
  pullOn(300);
  expect(onRefresh).toHaveBeenCalledTimes(0);

  list.scrollTop = 0;
  pull(300);
  pull(300);
  expect(onRefresh).toHaveBeenCalledTimes(1);
  finish();
  await expect
    .poll(() => {
      pull(300);
      return onRefresh;
    })
    .toHaveBeenCalledTimes(2);
});

test.each([
  ['a tap while the list comes to rest', () => pull(0)],
  [
    'a second finger',
    () => (touch('touchstart', 0), touch('touchmove', 50), touch('touchstart', 50, 2)),
  ],
])('%s leaves nothing behind', async (_, disturb) => {
  const { container } = await render(
    <PullToRefresh onRefresh={() => Promise.resolve()}>
      <p>Words</p>
    </PullToRefresh>,
  );
  pull(100);
  await expect.poll(() => container.querySelector('svg')).not.toBeNull();
  disturb();
  await expect.poll(() => container.querySelector('svg')).toBeNull();
});
