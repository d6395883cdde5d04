/*
 * Fills the log of requests past its limit: of 20,000 notes, /10000 to /19999 remain.
 */
import { expect, test } from 'vitest';

import { TestSwitches } from './switches';

test('a server that runs for weeks remembers the newest requests alone', () => {
  const switches = new TestSwitches();
  for (let at = 0; at < 20_000; at++) {
    switches.note({ method: 'POST', path: `/${at}`, body: null });
  }
  expect(switches.received.at(-1)?.path).toBe('/19999');
  expect(switches.received).toHaveLength(10_000);
});
