import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';

import { CountUpNumber } from './numbers';

test('a number runs from what it was to what it is', async () => {
  const shown: string[] = [];
  const look = () => {
    const digits = document.querySelector('[aria-hidden]')?.textContent;
    if (digits) shown.push(digits);
  };
  const watch = new MutationObserver(look);
  watch.observe(document.body, { subtree: true, childList: true, characterData: true });
  const { rerender } = await render(<CountUpNumber start={1200} value={1300} />);
  await expect.poll(() => shown.at(-1)).toBe('1,300');
  expect(shown[0]).toBe('1,200');
  await rerender(<CountUpNumber value={1100} />);
  await expect.poll(() => shown.at(-1)).toBe('1,100');
  watch.disconnect();
});
