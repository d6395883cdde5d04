/*
 * Times how fast a help article opens, and how much typing into the help search holds up the page.
 * The article is opened five times from a freshly loaded topic, for a median. The search is then
 * used for three words on one page, so the first stands apart from the later two.
 */
import type { Page } from '@playwright/test';

import { median, type Bench } from './bench';

/** A guest opens an article from its topic, and then types into the search, letter by letter. */
export const bench: Bench = async ({ address, openPhone }) => {
  const page = await openPhone();
  const opened: number[] = [];
  for (let turn = 0; turn < 5; turn++) {
    await page.goto(`${address}/help/practice`);
    await page.getByRole('button', { name: /^Flashcards and spaced/ }).waitFor();
    await page.waitForTimeout(1500); // as long as a learner looks before the next press
    opened.push(await page.evaluate(openArticle));
  }
  await page.goto(`${address}/help/faq`);
  await page.getByRole('button', { name: 'Search' }).click();
  await page.getByRole('searchbox').waitFor();
  await page.waitForTimeout(1500);
  // The first word also puts together what is searched.
  const [first, second, third] = [
    await longestFrameOfTyping(page, 'kana'),
    await longestFrameOfTyping(page, 'streak'),
    await longestFrameOfTyping(page, 'flascard'),
  ];
  await page.close();
  return [
    ['from a tap to an article with three drawings (at most 200)', median(opened), 'ms'],
    ['longest frame while a first word is typed', first, 'ms'],
    ['longest frame while other words are typed', Math.max(second, third), 'ms'],
  ];
};

/** Runs in the page. */
async function openArticle(): Promise<number> {
  const start = performance.now();
  const rows = Array.from(document.querySelectorAll('button'));
  rows.find(({ textContent }) => textContent?.startsWith('Flashcards and spaced'))?.click();
  // The article counts as open when its first figure is in the document, so the topic page itself
  // must not contain one.
  while (!document.querySelector('figure')) {
    await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
  }
  return performance.now() - start;
}

async function longestFrameOfTyping(page: Page, word: string): Promise<number> {
  const field = page.getByRole('searchbox');
  // Emptied before the frames are watched, so that clearing the last word is not counted.
  await field.fill('');
  // Watching and typing run side by side. `kana` is watched for 800 ms, while its letters take
  // about 600, which leaves time for what the last one sets off.
  const [longest] = await Promise.all([
    page.evaluate(longestFrame, 200 * word.length),
    field.pressSequentially(word, { delay: 150 }),
  ]);
  return longest;
}

/** Runs in the page. */
async function longestFrame(duration: number): Promise<number> {
  const frame = () => new Promise<number>(requestAnimationFrame);
  const start = await frame();
  let [longest, last] = [0, start];
  // The end is judged by the stamps of the frames, so a long frame that runs past it is still
  // counted.
  while (last < start + duration) {
    const now = await frame();
    // Each stamp is compared with the one before: 16, 32 and 82 give a longest frame of 50 ms.
    longest = Math.max(longest, now - last);
    last = now;
  }
  return longest;
}
