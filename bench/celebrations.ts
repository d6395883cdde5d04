/*
 * Measures how smoothly the gallery draws while much is moving at once. Each act is recorded with
 * `framesOf` and reduced to one percentage by `lateShare`. The acts share one page and run
 * strictly one after another, beginning with an idle second that shows what the machine loses by
 * itself.
 */
import type { Page } from '@playwright/test';

import type { Bench, Figure } from './bench';
import { framesOf, inGallery, lateShare } from './gallery';

/** What moves many things at once: confetti, the particles round a figure, and ink under a pen. */
export const bench: Bench = (application) =>
  inGallery(application, async (page) => {
    // The second of rest keeps the tail of the previous act out of this recording.
    const late = async (name: string, act: () => Promise<void>): Promise<Figure> => {
      await page.waitForTimeout(1000);
      return [`late frames: ${name}`, lateShare(await framesOf(page, act)), '%'];
    };
    // The gallery is far larger than any page of the application.
    await page.addStyleTag({
      content: 'section:not(#celebrations, #drawings) { display: none }',
    });
    const buttons = page.locator('#celebrations button');
    const [confetti, promotion] = [
      await buttons.filter({ hasText: 'Confetti' }).elementHandle(),
      await buttons.filter({ hasText: 'Promoted' }).elementHandle(),
    ];
    // The click happens inside the page, so there is no scrolling or pointer movement in the
    // recorded frames. The duration then holds the recording open while the pieces move.
    const press = async (button: typeof confetti, duration: number) => {
      await button?.evaluate((element) => (element as HTMLElement).click());
      await page.waitForTimeout(duration);
    };
    return [
      await late('nothing going on', () => page.waitForTimeout(1000)),
      await late('24 pieces of confetti', () => press(confetti, 2800)),
      await late('34 particles over the page', () => press(promotion, 900)),
      await late('writing a stroke', () => write(page)),
    ];
  });

async function write(page: Page): Promise<void> {
  await page.mouse.click(200, 20); // ends the celebration
  const paper = page.locator('#drawings canvas').last();
  await paper.scrollIntoViewIfNeeded();
  const box = await paper.boundingBox();
  if (!box) throw new Error('There is nothing to write on.');
  await page.mouse.move(box.x + 40, box.y + 40);
  await page.mouse.down();
  // 200 pixels each way in 120 steps gives the canvas many small pointer moves, as a pen does.
  await page.mouse.move(box.x + 240, box.y + 240, { steps: 120 });
  await page.mouse.up();
}
