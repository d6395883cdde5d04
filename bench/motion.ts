import type { Locator } from '@playwright/test';

interface TraceEvent {
  readonly name: string;
  readonly ph: string;
  readonly ts: number;
  readonly args: {
    readonly event_latency?: { readonly event_type?: string };
    readonly frame_reporter?: { readonly state: string; readonly affects_smoothness: boolean };
    readonly data?: { readonly state?: string };
  };
}

/** What moves after a press. */
export interface Motion {
  /** From the press to the first picture in which something moves (ms). */
  readonly delay: number;
  /** The share of frames that were dropped from then on (%). */
  readonly dropped: number;
}

/** Presses a button and looks at the trace, which also knows the frames that move without a script. */
export async function motionAfterPress(button: Locator): Promise<Motion> {
  const page = button.page();
  const browser = page.context().browser();
  const box = await button.boundingBox();
  if (!browser || !box) throw new Error('There is nothing to press, or no trace.');
  await browser.startTracing(page, { categories: ['cc', 'benchmark', 'blink.animations'] });
  await page.mouse.click(box.x + box.width / 2, box.y + box.height / 2);
  await page.waitForTimeout(2000);
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString()) as {
    readonly traceEvents: readonly TraceEvent[];
  };
  const trace = traceEvents.toSorted((a, b) => a.ts - b.ts);
  const [start, end] = timeOfMotion(trace);
  return { delay: (start - timeOfPress(trace)) / 1000, dropped: droppedShare(trace, start, end) };
}

function droppedShare(trace: readonly TraceEvent[], start: number, end: number): number {
  const frames = trace.flatMap(({ name, ph, ts, args: { frame_reporter: frame } }) =>
    name === 'PipelineReporter' && ph === 'b' && frame && ts >= start && ts < end ? [frame] : [],
  );
  const wanted = frames.filter(({ state }) => state !== 'STATE_NO_UPDATE_DESIRED');
  const dropped = wanted.filter(
    (frame) => frame.state === 'STATE_DROPPED' && frame.affects_smoothness,
  );
  return (dropped.length / wanted.length) * 100;
}

/** What comes before its first picture is waiting. */
function timeOfMotion(trace: readonly TraceEvent[]): readonly [start: number, end: number] {
  const events = trace.filter(({ name }) => name === 'Animation');
  const start = events.find(({ ph, args }) => ph === 'n' && args.data?.state === 'running');
  const end = events.findLast(({ ph }) => ph === 'e');
  if (!start || !end) throw new Error('Nothing has moved.');
  return [start.ts, end.ts];
}

const timeOfPress = (trace: readonly TraceEvent[]): number =>
  trace.find(({ args }) => args.event_latency?.event_type === 'MOUSE_PRESSED')?.ts ?? Number.NaN;
