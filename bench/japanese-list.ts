/*
 * Measures how smoothly a long list scrolls under a finger's swipe. The frames recorded during the
 * gesture come back sorted, so the median and the slow end are read by position.
 */
import type { Page } from '@playwright/test';

import type { Bench } from './bench';
import { framesOf, inGallery, lateShare } from './gallery';

/** Scrolls through the 500 words with readings in the gallery. */
export const bench: Bench = (application) =>
  inGallery(application, async (page) => {
    await page.locator('#long-list').scrollIntoViewIfNeeded();
    await page.waitForTimeout(1000);
    const frames = await framesOf(page, () => scroll(page));
    // Of 151 frames, 0.5 picks index 75 and 0.99 picks index 148. Without frames the result is
    // NaN.
    const at = (share: number) => frames[Math.floor((frames.length - 1) * share)] ?? Number.NaN;
    return [
      ['frames that came late', lateShare(frames), '%'],
      ['time of a frame, median', at(0.5), 'ms'],
      ['time of a frame, longest of a hundred', at(0.99), 'ms'],
    ];
  });

async function scroll(page: Page): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  // 20,000 pixels at 4,000 a second last five seconds; the negative distance scrolls down.
  await devTools.send('Input.synthesizeScrollGesture', {
    x: 200,
    y: 600,
    yDistance: -20_000,
    speed: 4000,
    gestureSourceType: 'touch',
  });
}
