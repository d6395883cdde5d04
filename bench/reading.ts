import { longestFrameOfScroll, median, server, type Bench } from './bench';

/** As long as a text may be for the advanced, with a reading over every second word. */
const paragraph = [
  { text: '図書館', reading: 'としょかん', romaji: 'toshokan' },
  { text: 'で', reading: null, romaji: 'de' },
  { text: '新しい', reading: 'あたらしい', romaji: 'atarashii' },
  { text: '本', reading: 'ほん', romaji: 'hon' },
  { text: 'を', reading: null, romaji: 'o' },
  { text: '読みました', reading: 'よみました', romaji: 'yomimashita' },
  { text: '。', reading: null, romaji: '.' },
];
const repeated = Array.from({ length: 12 }, () => paragraph).flat();
const passage = {
  id: 'long',
  level: 'N5',
  title: 'Long',
  titleJa: '本',
  titleTokens: [],
  genre: 'story',
  paragraphs: Array.from({ length: 10 }, () => ({ tokens: repeated })),
};

/** A text of 2,000 characters with readings is opened from the shelf, and scrolled to its end. */
export const bench: Bench = async ({ address, openPhone }) => {
  await sendLongText();
  const page = await openPhone();
  const opened: number[] = [];
  const frames: number[] = [];
  for (let turn = 0; turn < 4; turn++) {
    await page.goto(`${address}/reading`);
    await page.getByText('My friend Ken').waitFor();
    await page.waitForTimeout(1500); // as long as a learner looks before the next press
    opened.push(await page.evaluate(openPassage));
    frames.push(await page.evaluate(longestFrameOfScroll, 'article'));
  }
  await page.close();
  return [
    ['from a tap to a text of 2,000 characters (at most 300)', median(opened), 'ms'],
    ['longest frame while it scrolls', median(frames), 'ms'],
  ];
};

/** By the server itself: a request that is caught on its way takes longer than the whole opening. */
async function sendLongText(): Promise<void> {
  const shelf = await fetch(`${server}/api/reading/passages?level=N5`);
  const { data } = (await shelf.json()) as { data: { id: string; title: string }[] };
  const path = `/api/reading/passages/${data.find(({ title }) => title === 'My friend Ken')?.id}`;
  const method = 'POST';
  const headers = { 'content-type': 'application/json' };
  const answers = { method: 'GET', status: 200, times: 100 };
  for (const [at, data] of [
    [`${path}/questions`, []],
    [path, passage],
  ]) {
    const body = JSON.stringify({ ...answers, path: at, body: { ok: true, data } });
    await fetch(`${server}/test/faults`, { method, headers, body });
  }
}

/** Runs in the page. */
async function openPassage(): Promise<number> {
  const start = performance.now();
  const cards = Array.from(document.querySelectorAll('button'));
  cards.find(({ textContent }) => textContent?.includes('My friend Ken'))?.click();
  while (!document.querySelector('article li')) {
    await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
  }
  return performance.now() - start;
}
