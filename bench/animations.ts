import type { Bench, Figure } from './bench';
import { inGallery } from './gallery';
import { motionAfterPress } from './motion';

/** What starts each animation: a chapter of the gallery, and the name of a button in it. */
const animations = {
  'an answer is chosen': ['answers', 'を'],
  'a filter is chosen': ['badges-and-filters', 'N4'],
  'digits and rings run': ['numbers', 'Change'],
  'a stamp comes down': ['ornaments', 'Stamp'],
  'a character is written': ['drawings', 'Another character'],
  'a page opens from its picture': ['motion', '水'],
  'a page opens': ['motion', 'First sentences'],
  'rows enter one after the other': ['motion', 'Once more'],
  'a sheet rises': ['overlays', 'Sheet'],
  'a long sheet rises': ['overlays', 'Long sheet'],
  'a dialog opens': ['overlays', 'Dialog'],
  'a notice appears': ['overlays', 'Notice'],
} as const;

/**
 * What moves after a press. A machine without a graphics processor may drop a frame when a page moves, as it
 * copies whole pages slowly.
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
      const { dropped } = await motionAfterPress(button);
      figures.push([`dropped frames: ${what}`, dropped, '%']);
    }
    return figures;
  });
