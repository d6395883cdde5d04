import '../../../core/design/base.css';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { userEvent } from 'vitest/browser';

import { walkByArrows } from './walk-by-arrows';

test('the arrows lead where they point, over the gaps of a chart', async () => {
  const rows = ['まみむ', 'や　ゆ', 'らりる'];
  await render(
    <div role="toolbar" tabIndex={-1} onKeyDown={walkByArrows}>
      {rows.map((row) => (
        <div key={row} style={{ display: 'grid', gridTemplateColumns: 'repeat(3, 48px)' }}>
          {Array.from(row, (kana) =>
            kana === '　' ? <span key={kana} /> : <button key={kana}>{kana}</button>,
          )}
        </div>
      ))}
    </div>,
  );
  await userEvent.tab();
  const walk = [];
  for (const key of ['Right', 'Down', 'Right', 'Up', 'Left', 'Left', 'Left', 'Up']) {
    await userEvent.keyboard(`{Arrow${key}}`);
    walk.push(document.activeElement?.textContent);
  }
  expect(walk.join('')).toBe('みりるゆやややま');
});
