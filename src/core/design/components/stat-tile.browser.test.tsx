import '../base.css';
import { afterEach, expect, test } from 'vitest';
import { render } from 'vitest-browser-react';

import { StatTile } from './stat-tile';

afterEach(() => document.documentElement.removeAttribute('style'));

test.each(['100%', '130%'])(
  'figure and label stand on one line each where a quarter of a small phone is all they have, text at %s',
  async (fontSize) => {
    document.documentElement.style.fontSize = fontSize;
    const { container } = await render(
      <div style={{ width: 62, containerType: 'inline-size' }}>
        <StatTile label="Collected" value={11950} size="small" />
      </div>,
    );
    const lines = Array.from(container.querySelectorAll('p'), (text) => {
      const range = document.createRange();
      range.selectNodeContents(text);
      const tops = Array.from(range.getClientRects(), ({ top }) => top);
      return [range.toString(), new Set(tops).size];
    });
    expect(lines).toEqual([
      ['11,950', 1],
      ['Collected', 1],
    ]);
  },
);
