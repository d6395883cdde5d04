/*
 * Measures how much script time drawing takes in a frame, in the gallery and on home.
 * `watchFrames` wraps requestAnimationFrame in the page and from then on collects entries in the
 * global `drawn`. `framesIn` empties that list, waits and reads it back, and `workOf` and
 * `lateShareOf` turn the entries into figures. On home the order counts: the idle sample comes
 * before the celebration, which reloads the page, and the samples out of sight come last because
 * they move away from the mascot.
 */
import type { Page } from '@playwright/test';

import { median, signIn, type Application, type Bench, type Figure } from './bench';
import { inGallery } from './gallery';

/** What a living mascot takes from each frame, by itself and with all of home around it. */
export const bench: Bench = async (application) => [
  ...(await inGallery(application, alone)),
  ...(await atHome(application)),
];

async function alone(page: Page): Promise<readonly Figure[]> {
  // An init script runs only in documents that are loaded after it is added, so the page has to be
  // opened again afterwards.
  await page.addInitScript(watchFrames);
  await page.goto(new URL('/mascots', page.url()).href);
  await page.getByRole('slider').scrollIntoViewIfNeeded(); // the mascots stand above it
  await page.waitForTimeout(5000);
  const idle = await framesIn(page, 3000);
  // A click would scroll them away.
  await page
    .getByRole('button', { name: 'econ.levelUp' })
    .evaluate((button) => (button as HTMLElement).click());
  const jump = await framesIn(page, 1500);
  return [
    ['a frame of an idle mascot', workOf(idle), 'ms'],
    ['a frame of one that jumps among confetti', workOf(jump), 'ms'],
  ];
}

async function atHome({ address, openPhone }: Application): Promise<readonly Figure[]> {
  const page = await openPhone();
  await page.addInitScript(watchFrames);
  await signIn(page, address);
  await page.waitForTimeout(5000);
  const idle = await framesIn(page, 3000);
  const celebration = await celebrate(page);
  const unseen = await framesOutOfSight(page);
  await page.close();
  return [
    ['a frame of home with its mascot', workOf(idle), 'ms'],
    ['late frames there', lateShareOf(idle), '%'],
    ['a frame while home celebrates', workOf(celebration), 'ms'],
    ['late frames there', lateShareOf(celebration), '%'],
    ...Object.entries(unseen).map(([where, count]): Figure => [`frames ${where}`, count, '']),
  ];
}

/** A new level and a long streak: a card, confetti and two mascots. */
async function celebrate(page: Page): Promise<readonly Frame[]> {
  await page.evaluate(() => {
    const seen = { velunkora_last_seen_level: '1', velunkora_last_seen_streak_milestone: '7' };
    const own = Object.keys(localStorage); // each begins with whose it is
    for (const [name, value] of Object.entries(seen)) {
      // Matching the end of a key finds it whatever its prefix is. Only keys that exist already
      // are overwritten; none is added.
      for (const key of own) if (key.endsWith(name)) localStorage.setItem(key, value);
    }
  });
  // The page starts over with the lowered values in its storage. The init script runs again too,
  // so the frames are still watched.
  await page.reload();
  await page.getByText('Level up').waitFor();
  await page.waitForTimeout(500);
  const frames = await framesIn(page, 1500);
  // The sample is already taken. This wait keeps the rest of the celebration out of the counts
  // that `framesOutOfSight` takes next.
  await page.waitForTimeout(8000);
  return frames;
}

/** How many there are in two seconds, wherever the mascot cannot be seen. */
async function framesOutOfSight(page: Page) {
  const count = async () => {
    // Lets the sheet, the scrolling or the change of page settle before anything is counted.
    await page.waitForTimeout(1500);
    return (await framesIn(page, 2000)).length;
  };
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  await press('More');
  const underSheet = await count();
  await page.keyboard.press('Escape');
  await page.getByRole('heading', { name: 'Compete' }).scrollIntoViewIfNeeded();
  const scrolledAway = await count();
  await press('Learn');
  await page.waitForTimeout(3000);
  const underPage = await count();
  return { 'under a sheet': underSheet, 'scrolled away': scrolledAway, 'under a page': underPage };
}

interface Frame {
  readonly time: number;
  readonly work: number;
}
type Watching = typeof globalThis & { drawn: Frame[] };

/** Runs in the page. */
function watchFrames() {
  const watching = globalThis as Watching;
  watching.drawn = [];
  // Taken before the property is replaced, or the wrapper would call itself.
  const request = requestAnimationFrame.bind(window);
  // Passes on the id of the real request, so cancelAnimationFrame goes on working.
  window.requestAnimationFrame = (draw) =>
    request((time) => {
      const start = performance.now();
      draw(time);
      // Looks `drawn` up at each push, because `framesIn` puts a new array there before each
      // sample.
      watching.drawn.push({ time, work: performance.now() - start });
    });
}

async function framesIn(page: Page, duration: number): Promise<readonly Frame[]> {
  await page.evaluate(() => {
    (globalThis as Watching).drawn = [];
  });
  await page.waitForTimeout(duration);
  return page.evaluate(() => (globalThis as Watching).drawn);
}

/** Several things may draw in the same frame. */
function workOf(frames: readonly Frame[]): number {
  const sums = new Map<number, number>();
  // Callbacks of one frame get the same timestamp, which serves as the key. Entries of 2 ms and 3
  // ms at time 100 and of 1 ms at time 116 give sums of 5 and 1.
  for (const { time, work } of frames) sums.set(time, (sums.get(time) ?? 0) + work);
  return median([...sums.values()]);
}

function lateShareOf(frames: readonly Frame[]): number {
  const times = [...new Set(frames.map(({ time }) => time))];
  // The first frame has no predecessor and is never late. Times 0, 17, 50 and 67 hold one gap
  // above 25 ms (33), so one frame of four is late: 25 %.
  const late = times.filter((time, index) => index > 0 && time - times[index - 1]! > 25);
  return (late.length / times.length) * 100;
}
