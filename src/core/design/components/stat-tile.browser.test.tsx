import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';

import { StatTile } from './stat-tile';

test('a long figure stands on one line, also where a quarter of a small phone is all it has', async () => {
  const { container } = await render(
    <div style={{ width: 62, containerType: 'inline-size' }}>
      <StatTile label="Collected" value={11950} size="small" />
    </div>,
  );
  const range = document.createRange();
  range.selectNodeContents(container.querySelector('p')!);
  expect(range.toString()).toBe('11,950');
  expect(new Set(Array.from(range.getClientRects(), ({ top }) => top)).size).toBe(1);
});
