import '../base.css';
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { PullToRefresh } from './pull-to-refresh';

const pull = (distance: number) => {
  const target = page.getByText('Words').element();
  const touch = (type: string, clientY: number) => {
    const touches = [new Touch({ identifier: 1, target, clientY })];
    target.dispatchEvent(new TouchEvent(type, { touches, bubbles: true }));
  };
  touch('touchstart', 0);
  for (let y = 10; y <= distance; y += 10) touch('touchmove', y);
  touch('touchend', distance);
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
  pull(300);
  pull(300);
  expect(onRefresh).toHaveBeenCalledTimes(1);
  finish();
  await vi.waitFor(() => {
    pull(300);
    expect(onRefresh).toHaveBeenCalledTimes(2);
  });
});
