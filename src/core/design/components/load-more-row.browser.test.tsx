/*
 * Runs the load-more row in a real browser, since it depends on scrolling and on what is in sight.
 * The first test drives a small stateful list from its first page to its last, past one failure;
 * the second holds the list still and changes only the scroll position and the loading flag.
 */
import '../base.css';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { LoadMoreRow } from './load-more-row';

/** Pages of two rows; the third does not arrive at the first try. */
function Words() {
  const [items, setItems] = useState([1, 2]);
  const [failure, setFailure] = useState<string | null>(null);
  const more = () => {
    // Pages add two rows, so the length is exactly 4 once. The second try finds `failure` set and
    // goes on to 6.
    if (items.length === 4 && !failure) setFailure('no line');
    else {
      setFailure(null);
      setItems([...items, items.length + 1, items.length + 2]);
    }
  };
  // At 40 rows `hasMore` turns false and the row renders nothing.
  const list = { items, hasMore: items.length < 40, isLoadingMore: false, failure };
  return (
    <div data-testid="list" style={{ height: 200, overflow: 'auto' }}>
      {items.map((item) => (
        <p key={item} style={{ height: 100 }}>
          Word {item}
        </p>
      ))}
      <LoadMoreRow of={list} onMore={more} automatic />
    </div>
  );
}

test('pages come by themselves as far as they are needed, and after a failure when asked', async () => {
  await render(<Words />);
  const again = page.getByRole('button', { name: 'Try again' });
  // The failure leaves the row count at 4, so the row's effect does not run again and the button
  // waits for a tap.
  await expect.element(again).toBeInTheDocument();
  await expect.element(page.getByText('Word 4')).toBeInTheDocument();
  await again.click();
  await expect.element(page.getByText('Word 8')).toBeInTheDocument();
  // The row asks 600 px ahead, so loading pauses once enough rows lie below the frame.
  expect(page.getByText('Word 40').query()).toBeNull();
  const list = page.getByTestId('list').element();
  await expect
    .poll(() => {
      // Every new page makes the list taller, so each poll scrolls to the new end.
      list.scrollTop = list.scrollHeight;
      return page.getByText('Word 40').query();
    })
    .not.toBeNull();
  await expect.element(page.getByRole('status')).not.toBeInTheDocument();
});

test('the wheel turns only while a page is on its way, and where it is seen', async () => {
  // `onMore` does nothing here, so no page arrives and only `rerender` changes the loading flag.
  const list = { items: [1], hasMore: true, failure: null };
  const view = (isLoadingMore: boolean) => (
    <div data-testid="list" style={{ height: 200, overflow: 'auto' }}>
      <p style={{ height: 1000 }}>Word 1</p>
      <LoadMoreRow of={{ ...list, isLoadingMore }} onMore={() => {}} automatic />
    </div>
  );
  const wheel = page.getByRole('status', { name: 'Loading...' });
  const { rerender } = await render(view(true));
  const frame = page.getByTestId('list').element();
  frame.scrollTop = frame.scrollHeight;
  await expect.element(wheel).toBeVisible();
  // The page is still loading, but the row is now far below the 200 px frame.
  frame.scrollTop = 0;
  await expect.element(wheel).not.toBeInTheDocument();
  frame.scrollTop = frame.scrollHeight;
  await expect.element(wheel).toBeVisible();
  await rerender(view(false));
  await expect.element(wheel).not.toBeInTheDocument();
});
