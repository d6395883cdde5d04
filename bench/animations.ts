import type { Page } from '@playwright/test';

import type { Bench, Figure } from './bench';
import { inGallery } from './gallery';

/** What starts each animation: a chapter of the gallery, and the name of a button in it. */
const animations = {
  'an answer is chosen': ['answers', 'を'],
  'a filter is chosen': ['badges-and-filters', 'N4'],
  'digits and rings run': ['numbers', 'Change'],
  'a stamp comes down': ['ornaments', 'Stamp'],
  'a page opens from its picture': ['motion', '水'],
  'a page opens': ['motion', 'First sentences'],
  'rows enter one after the other': ['motion', 'Once more'],
  'a sheet rises': ['overlays', 'Sheet'],
  'a long sheet rises': ['overlays', 'Long sheet'],
  'a dialog opens': ['overlays', 'Dialog'],
  'a notice appears': ['overlays', 'Notice'],
} as const;

/**
 * What moves after a press, as a trace tells it: it also knows the frames that move without a script. A
 * machine without a graphics processor may drop one when a page moves, as it copies whole pages slowly.
 */
export const bench: Bench = (application) =>
  inGallery(application, async (page) => {
    const start = page.url();
    const figures: Figure[] = [];
    for (const [what, [chapter, name]] of Object.entries(animations)) {
      await page.goto(start);
      // The gallery is far larger than any page of the application.
      await page.addStyleTag({ content: `section:not(#${chapter}) { display: none }` });
      const button = page.locator(`#${chapter} button`).filter({ hasText: name }).first();
      await button.scrollIntoViewIfNeeded();
      await page.waitForTimeout(1000);
      figures.push([
        `dropped frames: ${what}`,
        droppedShare(await traceOfPress(page, button)),
        '%',
      ]);
    }
    return figures;
  });

interface TraceEvent {
  readonly name: string;
  readonly ph: string;
  readonly ts: number;
  readonly args: {
    readonly frame_reporter?: { readonly state: string; readonly affects_smoothness: boolean };
    readonly data?: { readonly state?: string };
  };
}

async function traceOfPress(
  page: Page,
  button: ReturnType<Page['locator']>,
): Promise<readonly TraceEvent[]> {
  const browser = page.context().browser();
  const box = await button.boundingBox();
  if (!browser || !box) throw new Error('There is nothing to press, or no trace.');
  await browser.startTracing(page, { categories: ['cc', 'benchmark', 'blink.animations'] });
  await page.mouse.click(box.x + box.width / 2, box.y + box.height / 2);
  await page.waitForTimeout(2000);
  const trace = JSON.parse((await browser.stopTracing()).toString()) as {
    readonly traceEvents: readonly TraceEvent[];
  };
  return trace.traceEvents.toSorted((a, b) => a.ts - b.ts);
}

/** While something moves: what comes before its first picture is waiting. */
function droppedShare(trace: readonly TraceEvent[]): number {
  const [start, end] = timeOfMotion(trace);
  const frames = trace.flatMap(({ name, ph, ts, args: { frame_reporter: frame } }) =>
    name === 'PipelineReporter' && ph === 'b' && frame && ts >= start && ts < end ? [frame] : [],
  );
  const wanted = frames.filter(({ state }) => state !== 'STATE_NO_UPDATE_DESIRED');
  const dropped = wanted.filter(
    (frame) => frame.state === 'STATE_DROPPED' && frame.affects_smoothness,
  );
  return (dropped.length / wanted.length) * 100;
}

function timeOfMotion(trace: readonly TraceEvent[]): readonly [start: number, end: number] {
  const events = trace.filter(({ name }) => name === 'Animation');
  const start = events.find(({ ph, args }) => ph === 'n' && args.data?.state === 'running');
  const end = events.findLast(({ ph }) => ph === 'e');
  if (!start || !end) throw new Error('Nothing has moved.');
  return [start.ts, end.ts];
}
