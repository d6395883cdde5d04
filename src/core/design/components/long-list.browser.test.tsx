/*
 * Scrolls a list of three hundred rows to several places and checks that the rows left out still
 * take up their exact room.
 */
import '../base.css';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { LongList } from './long-list';

test('of three hundred rows only those near the screen are there, and each where it belongs', async () => {
  const rows = Array.from({ length: 300 }, (_, index) => (
    <p key={index} style={{ height: 72 }}>
      Row {index + 1}
    </p>
  ));
  await render(
    <div data-testid="frame" style={{ height: 600, overflow: 'auto' }}>
      <LongList rowHeight={72}>{rows}</LongList>
    </div>,
  );
  const frame = page.getByTestId('frame').element();
  // Each row takes 72 px and a gap of 8, with no gap after the last: 23992.
  expect(frame.scrollHeight).toBe(300 * 80 - 8);
  const row = (number: number) => page.getByText(`Row ${number}`, { exact: true });
  for (const number of [8, 150, 300, 1]) {
    const top = (number - 1) * 80;
    frame.scrollTop = top;
    await expect.element(row(number)).toBeVisible();
    const place = row(number).element().getBoundingClientRect().top;
    // Row 300 would need a scroll of 23920, but the frame stops at 23392, so it stands 528 px
    // down.
    expect(place - frame.getBoundingClientRect().top).toBe(top - frame.scrollTop);
    // 1500 px on either side of a 600 px frame is about 45 rows; whole blocks of five and the
    // first fifteen rows come on top.
    await expect.poll(() => frame.querySelectorAll('p').length).toBeLessThan(70);
  }
});
