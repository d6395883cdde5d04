/*
 * Measures what a first visit costs in script size and in time until the page can be used. Each
 * run opens a new phone, so nothing is cached from the run before. `visit` gathers the scripts on
 * the side of the test while `untilQuiet` watches the page from within, and the medians of five
 * runs are reported.
 */
import { gzipSync } from 'node:zlib';

import type { Page, Response } from '@playwright/test';

import { median, type Bench } from './bench';

const runs = 5;

/** The first visit: everything has to be fetched and started. */
export const bench: Bench = async ({ address, openPhone }) => {
  const visits: Visit[] = [];
  for (let run = 0; run < runs; run++) {
    const page = await openPhone();
    visits.push(await visit(page, address));
    await page.close();
  }
  // Each figure has its own median, so the three may come from different visits.
  const of = (pick: (one: Visit) => number) => median(visits.map(pick));
  return [
    ['script, compressed (at most 200)', of(({ script }) => script), 'kB'],
    ['first picture, processor slowed four times', of(({ picture }) => picture), 'ms'],
    ['interactive, processor slowed four times', of(({ interactive }) => interactive), 'ms'],
  ];
};

interface Visit {
  readonly script: number;
  readonly picture: number;
  readonly interactive: number;
}

async function visit(page: Page, address: string): Promise<Visit> {
  const scripts: Response[] = [];
  // Listens before the page is opened, or the first scripts would be missed.
  page.on('response', (response) => {
    if (response.request().resourceType() === 'script') scripts.push(response);
  });
  await page.goto(address);
  const times = await page.evaluate(untilQuiet);
  // Both take the page's time, so they come last.
  await page.getByRole('navigation').waitFor();
  const bodies = await Promise.all(scripts.map((response) => response.body()));
  // `body()` gives the unpacked text, so it is compressed again here. The sum is thus independent
  // of how the server packs its files.
  const script = bodies.reduce((size, body) => size + gzipSync(body).length, 0) / 1000;
  return { script, ...times };
}

/** Runs in the page. It is interactive when the last long task before a quiet second has ended. */
async function untilQuiet(): Promise<{ picture: number; interactive: number }> {
  const picture = await new Promise<number>((drawn) => {
    const paints = new PerformanceObserver((list) => {
      const [first] = list.getEntriesByName('first-contentful-paint');
      if (first) drawn(first.startTime);
    });
    // `buffered` also delivers a paint that happened before this observer existed.
    paints.observe({ type: 'paint', buffered: true });
  });
  let interactive = picture;
  const observer = new PerformanceObserver((list) => {
    for (const { startTime, duration } of list.getEntries()) interactive = startTime + duration;
  });
  observer.observe({ type: 'longtask', buffered: true });
  // Each long task moves the goal: one that ends at 3,200 ms keeps the loop going until 4,200 ms.
  while (performance.now() < interactive + 1000) {
    await new Promise((done) => setTimeout(done, 100));
  }
  observer.disconnect();
  // A long task may end before the first picture, and a page is not called interactive before it
  // shows something.
  return { picture, interactive: Math.max(picture, interactive) };
}
