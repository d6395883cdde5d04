import type { Page } from '@playwright/test';

import type { Bench, Figure } from './bench';
import { inGallery } from './gallery';

/** What moves under the learner's hand. A trace also knows the frames that move without a script. */
export const bench: Bench = (application) =>
  inGallery(application, async (page) => {
    const press = async (what: string, chapter: string, name: string): Promise<Figure> => {
      const button = page.locator(chapter).getByRole('button', { name, exact: true });
      await button.scrollIntoViewIfNeeded();
      await page.waitForTimeout(1000);
      const dropped = await droppedShare(page, async () => {
        await button.click();
        await page.waitForTimeout(800);
      });
      return [`dropped frames: ${what}`, dropped, '%'];
    };
    return [
      // What a busy machine drops by itself.
      await press('a notice, the least there is', '#overlays', 'Notice'),
      await press('digits and rings run', '#numbers', 'Change'),
      await press('a stamp comes down', '#ornaments', 'Stamp'),
      await press('a sheet rises', '#overlays', 'Sheet'),
    ];
  });

interface TraceEvent {
  readonly name: string;
  readonly ph: string;
  readonly args: { readonly frame_reporter?: FrameReport };
}

interface FrameReport {
  readonly state: string;
  /** Something was moving when this frame was due. */
  readonly affects_smoothness: boolean;
}

async function droppedShare(page: Page, act: () => Promise<void>): Promise<number> {
  const browser = page.context().browser();
  if (!browser) throw new Error('This browser keeps no trace.');
  await browser.startTracing(page, { categories: ['cc', 'benchmark'] });
  await act();
  const trace = JSON.parse((await browser.stopTracing()).toString()) as {
    readonly traceEvents: readonly TraceEvent[];
  };
  const frames = trace.traceEvents.flatMap(({ name, ph, args }) =>
    name === 'PipelineReporter' && ph === 'b' && args.frame_reporter ? [args.frame_reporter] : [],
  );
  const wanted = frames.filter(({ state }) => state !== 'STATE_NO_UPDATE_DESIRED');
  const dropped = wanted.filter(
    (frame) => frame.state === 'STATE_DROPPED' && frame.affects_smoothness,
  );
  return (dropped.length / wanted.length) * 100;
}
