/*
 * Renders a paragraph inside the scope, changes the text scale through the browser's DevTools, and
 * checks that the reported factor and the computed font size part ways above 1.5.
 */
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { cdp } from 'vitest/browser';

import './base.css';
import { TextScaleScope, useTextScale } from './text-scale';

interface DevTools {
  send(command: string, settings: object): Promise<void>;
}

const Text = () => <p style={{ fontSize: '1rem' }}>{useTextScale().toFixed(1)}</p>;

test('text follows the size set on the device up to 1.5, its factor further', async () => {
  const follows = document.createElement('meta');
  Object.assign(follows, { name: 'text-scale', content: 'scale' }); // as in index.html
  document.head.append(follows);
  const screen = await render(
    <TextScaleScope>
      <Text />
    </TextScaleScope>,
  );
  // At 2 the factor still reads 2.0, but the text stays at 24px, which is 16 × 1.5.
  for (const [scale, factor, size] of [
    [1, '1.0', 16],
    [1.3, '1.3', 21],
    [2, '2.0', 24],
  ] as const) {
    await (cdp() as DevTools).send('Emulation.setEmulatedOSTextScale', { scale });
    // Found by its factor, so the check waits until the new scale has been rendered.
    const text = screen.getByText(factor);
    await expect.element(text).toHaveStyle(`font-size: ${size}px`);
  }
});
