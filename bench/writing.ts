import type { Page } from '@playwright/test';

import { Pen } from '../e2e/pen';
import { median, type Bench } from './bench';

/** A character of 23 strokes is written at the pace of a hand. */
const character = '鑑';

export const bench: Bench = async ({ address, openPhone }) => {
  const page = await openPhone();
  await page.goto(`${address}/draw/practice?chars=${character}&intent=custom`);
  const paper = page.getByRole('application');
  await paper.waitFor();
  await page.waitForTimeout(3000); // the learner looks at the character first
  await page.evaluate(watchPen);
  const pen = await Pen.over(page, paper, character);
  for (let stroke = 0; stroke < 23; stroke++) {
    await writeSlowly(page, pen.stroke(stroke));
    await page.waitForTimeout(400);
  }
  await page.getByText('Correct', { exact: true }).waitFor();
  const { move, up } = await page.evaluate(() => (globalThis as unknown as Watched).seen);
  await page.close();
  return [
    ['work for the verdict on a stroke (at most 16)', median(up), 'ms'],
    ['the longest of them', Math.max(...up), 'ms'],
    ['work for the line under the pen (at most 16)', median(move), 'ms'],
    ['the longest of them', Math.max(...move), 'ms'],
  ];
};

async function writeSlowly(
  page: Page,
  [first = [0, 0], ...rest]: readonly (readonly [number, number])[],
): Promise<void> {
  await page.mouse.move(...first);
  await page.mouse.down();
  for (const place of rest) await page.mouse.move(...place, { steps: 2 });
  await page.mouse.up();
}

interface Watched {
  seen: { readonly move: number[]; readonly up: number[] };
}

/**
 * Runs in the page: notes how long it is at work from each event of the pen until the next picture is
 * drawn. Waiting for the screen is no work.
 */
function watchPen(): void {
  const seen: Watched['seen'] = { move: [], up: [] };
  (globalThis as unknown as Watched).seen = seen;
  const { port1, port2 } = new MessageChannel();
  const waiting: (() => void)[] = [];
  port1.addEventListener('message', () => waiting.shift()?.());
  port1.start();
  const soon = (then: () => void) => {
    waiting.push(then);
    port2.postMessage(null);
  };
  const watch = (works: number[]) => {
    let isWatching = false;
    return () => {
      if (isWatching) return; // to watch each move would be work too
      isWatching = true;
      const start = performance.now();
      let handled = Infinity;
      soon(() => (handled = performance.now()));
      requestAnimationFrame(() => {
        const waited = Math.max(0, performance.now() - handled);
        soon(() => {
          works.push(performance.now() - start - waited);
          isWatching = false;
        });
      });
    };
  };
  addEventListener('pointermove', watch(seen.move), { capture: true });
  addEventListener('pointerup', watch(seen.up), { capture: true });
}
