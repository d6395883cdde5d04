/*
 * Measures three ways of meeting words: typing a search, reading a printed page through the
 * camera, and scrolling a long collection. The three parts run in turn, each with phones of its
 * own, and their figures are joined into one list. Search and camera use the running server, while
 * the collection's pages are made up by a route handler.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { cameraArgs, film } from '../e2e/film';
import { median, signIn, type Application, type Bench } from './bench';

const texts = ['neko', '食', 'water', 'makan', 'たべ', 'ki', 'school', '行く', 'tokyo', 'to'];
const printed = [
  '昨日、友達と京都へ行きました。',
  'お寺をたくさん見て、写真を撮りました。',
  '昼ご飯は駅の近くで食べました。',
  'とても楽しかったです。',
  'また行きたいと思います。',
];

/** Words are searched, read by the camera, and scrolled through. The goals stand in brackets. */
export const bench: Bench = async (application) => [
  ...(await search(application)),
  ['five printed lines, from the press to the lines (3,000)', await readLines(application), 'ms'],
  ...(await scrollCollection(application)),
];

async function search({ address, openPhone }: Application) {
  const page = await openPhone();
  await page.goto(`${address}/dictionary`);
  // The wait starts together with the typing, so the request cannot slip by unseen. Its address is
  // kept as the pattern for asking the server directly below.
  const [request] = await Promise.all([
    page.waitForRequest(/dictionary\/search/),
    page.getByRole('searchbox').fill('inu'),
  ]);
  await page.waitForTimeout(1500); // as long as a learner looks before they type again
  const drawn: number[] = [];
  for (const text of texts) drawn.push(await page.evaluate(typeAndWait, text));
  // The page is closed before the server is timed, so that its work does not compete with the
  // requests.
  await page.close();
  const server: number[] = [];
  for (const text of texts) {
    const url = new URL(request.url());
    url.searchParams.set('q', text);
    const start = performance.now();
    // Reading the body to its end counts the whole answer, and not just its headers.
    await (await fetch(url)).text();
    server.push(performance.now() - start);
  }
  return [
    ['from the pause after the last key to the words (200)', median(drawn), 'ms'],
    ['the slowest of them', Math.max(...drawn), 'ms'],
    ['an answer of the server (20)', median(server), 'ms'],
    ['the slowest of them', Math.max(...server), 'ms'],
  ] as const;
}

/** Runs in the page. Without the pause in which the learner could go on typing. */
async function typeAndWait(text: string): Promise<number> {
  // Has to equal the pause that the search field waits after a key, as it is taken off the result:
  // 460 ms measured gives 160 ms.
  const pause = 300;
  const field = document.querySelector('input[type=search]') as HTMLInputElement;
  const start = performance.now();
  // The setter of the prototype is called because a library such as React puts its own `value`
  // property on the field. Setting through that one would make the input event look like no
  // change.
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(field, text);
  field.dispatchEvent(new Event('input', { bubbles: true }));
  // First waits until the section is busy, then until it no longer is. Without the first wait, the
  // words of the previous search would pass for the answer. The search therefore has to show
  // `aria-busy` for at least one look.
  for (const isAwaited of [true, false]) {
    while ((document.querySelector('section[aria-busy=true]') !== null) !== isAwaited) {
      await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
    }
  }
  const end = performance.now();
  // Comes after `end` was taken, so this rest between two searches is not counted.
  await new Promise((done) => setTimeout(done, 1000));
  return end - start - pause;
}

async function readLines({ address, openPhone }: Application): Promise<number> {
  const folder = mkdtempSync(join(tmpdir(), 'film-'));
  const file = join(folder, 'page.mjpeg');
  // One phone draws the film before another is opened, because the camera's file is a start
  // argument of the browser.
  const printer = await openPhone();
  await printer.goto(address);
  await film(printer, file, printed);
  await printer.close();
  const page = await openPhone({ args: cameraArgs(file), permissions: ['camera'] });
  await page.goto(`${address}/ocr`);
  await page.getByRole('button', { name: 'Download text reader' }).click();
  const times: number[] = [];
  // The reader is downloaded once, before the turns. Waiting for the freeze button keeps that
  // download out of the first time.
  for (let turn = 0; turn < 4; turn++) {
    const freeze = page.getByRole('button', { name: 'Freeze the frame' });
    await freeze.waitFor();
    await page.waitForTimeout(3000); // as long as a learner looks for the page
    const start = performance.now();
    await freeze.click();
    await page.getByText(`${printed.length} lines read`).waitFor();
    times.push(performance.now() - start);
    await page.getByRole('button', { name: 'Back to the camera' }).click();
  }
  await page.close();
  rmSync(folder, { recursive: true });
  return median(times);
}

const collected = 5000;

/** Most of them come in large pages, the last ones as the server sends them. */
async function scrollCollection({ address, openPhone }: Application) {
  const page = await openPhone();
  let asked = 0;
  await page.route(/\/api\/collection\?/, (route) => {
    // Pages count from 1 in steps of 30, so page 11 starts at card 300.
    const from = (Number(new URL(route.request().url()).searchParams.get('page')) - 1) * 30;
    // A start below 4,400 gets 300 cards, so few requests fill the list; later ones get 30. The
    // end is cut off: page 167 starts at 4,980 and gets 20. Beyond the end the length is negative,
    // which `Array.from` turns into an empty list.
    const length = Math.min(from < collected - 600 ? 300 : 30, collected - from);
    const data = Array.from({ length }, (_, row) => cardOf(from + row));
    asked = from + length;
    return route.fulfill({
      json: { ok: true, data },
      headers: { 'access-control-allow-origin': '*' },
    });
  });
  await signIn(page, address);
  await page.goto(`${address}/collection`);
  await page.getByRole('article').first().waitFor();
  // `asked` grows in the route handler above. The loop ends once 4,400 cards have been sent, so
  // the timed scrolls begin near the small pages.
  while (asked < collected - 600) {
    await page.evaluate(scrollToEnd);
    await page.waitForTimeout(50);
  }
  const [finger, fling] = [await page.evaluate(scroll, 60), await page.evaluate(scroll, 150)];
  await page.close();
  return [
    ['longest frame while 5,000 collected words scroll (33)', Math.max(...finger), 'ms'],
    ['frames left out', leftOut(finger), 'of 60'],
    ['longest frame after a fling', Math.max(...fling), 'ms'],
    ['frames left out', leftOut(fling), 'of 60'],
  ] as const;
}

/**
 * Counts the 60 Hz slots that a frame overran: 17 ms rounds to one slot and leaves out 0, while 50
 * ms fills three and leaves out 2.
 */
const leftOut = (frames: readonly number[]) =>
  frames.reduce((sum, frame) => sum + Math.round((frame * 60) / 1000) - 1, 0);

/** Runs in the page. */
function scrollToEnd(): void {
  // Climbs from the cards to the nearest ancestor that can scroll. `scroll` repeats this search,
  // as a function sent to the page cannot call another one of this module.
  let page = document.querySelector('article')?.parentElement;
  while (page && !/auto|scroll/.test(getComputedStyle(page).overflowY)) page = page.parentElement;
  page?.scrollTo(0, page.scrollHeight);
}

/** Runs in the page. So many pixels a frame, for a second; tells how long each frame took (ms). */
async function scroll(step: number): Promise<readonly number[]> {
  const frame = () => new Promise<number>(requestAnimationFrame);
  let page = document.querySelector('article')?.parentElement;
  while (page && !/auto|scroll/.test(getComputedStyle(page).overflowY)) page = page.parentElement;
  await new Promise((done) => setTimeout(done, 1000));
  const times = [await frame()];
  // Stops at 61 time stamps, which give 60 differences.
  while (page && times.length <= 60) {
    page.scrollTop += step;
    times.push(await frame());
  }
  // After `slice(1)`, `times[index]` is the stamp just before `time`.
  return times.slice(1).map((time, index) => time - (times[index] ?? 0));
}

const words = [
  { expression: '図書館', kana: 'としょかん', romaji: 'toshokan', gloss: 'library' },
  { expression: '休む', kana: 'やすむ', romaji: 'yasumu', gloss: 'to rest' },
  { expression: '約束', kana: 'やくそく', romaji: 'yakusoku', gloss: 'promise' },
];

/**
 * The three words repeat: card 4 has the word at index 1. `gloss` is taken out of the word because
 * the card carries it within `meanings`.
 */
function cardOf(wordId: number) {
  const { gloss, ...word } = words[wordId % words.length] ?? { gloss: '' };
  return {
    wordId,
    ...word,
    jlptLevel: 'N4',
    meanings: [{ senseId: wordId, glossTexts: [gloss] }],
    unlocked: { count: 1, total: 3 },
    srs: { state: 'review', stage: 'young', due: '2026-01-01T00:00:00Z', intervalDays: 4 },
  };
}
