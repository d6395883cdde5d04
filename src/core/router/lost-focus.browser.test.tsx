import { useRef, useState } from 'react';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page as screen, userEvent } from 'vitest/browser';

import { useLostFocus } from './lost-focus';

/** Requests that vanish when they are accepted, below a field. */
function Requests() {
  const page = useRef<HTMLDivElement>(null);
  const follow = useLostFocus(page, true);
  const [names, keep] = useState(['Ani', 'Budi', 'Citra']);
  return (
    <div ref={page} onFocus={follow} onBlur={follow}>
      <h1>Friends</h1>
      <input aria-label="Search" />
      <h2>Waiting</h2>
      <ul>
        {names.map((name) => (
          <li key={name}>
            <button type="button" onClick={() => keep(names.filter((other) => other !== name))}>
              {name}
            </button>
          </li>
        ))}
      </ul>
    </div>
  );
}

const focused = () => expect.poll(() => document.activeElement?.textContent);

test('who accepts one request after the other by keyboard never loses their place', async () => {
  await render(<Requests />);
  screen.getByRole('button', { name: 'Budi' }).element().focus();
  await userEvent.keyboard('{Enter}');
  await focused().toBe('Citra');
  await userEvent.keyboard('{Enter}');
  await focused().toBe('Ani');
  await userEvent.keyboard('{Enter}');
  await focused().toBe('Waiting');
});
