/*
 * Measures how smoothly long lists of friends and notifications scroll, and how soon a search
 * shows its people. The replies come from `replyTo`, which cuts them from two arrays built when
 * the module loads, so the server's own data plays no part in them. Each of three turns visits the
 * inbox, then the friends, and searches from there. For a search, `timeUntilFound` waits inside
 * the page while the last key is pressed from outside.
 */
import type { Page } from '@playwright/test';

import { longestFrameOfScroll, median, signIn, type Bench } from './bench';

/**
 * Date.UTC carries days over into other months: index 0 gives 31 December 2025 and index 299 gives
 * 26 October 2026.
 */
const people = Array.from({ length: 500 }, (_, index) => ({
  id: `p${index}`,
  displayName: `Friend ${index}`,
  username: `friend${index}`,
  friendSince: new Date(Date.UTC(2026, 0, index % 300)).toISOString(),
}));
const kinds = ['social', 'classroom', 'match_result', 'feedback_reply'];
/**
 * Each is an hour older than the one before. Those whose index divides by three are unread, 167 in
 * all.
 */
const notifications = Array.from({ length: 500 }, (_, index) => ({
  id: `n${index}`,
  kind: kinds[index % 4],
  title: { en: `Notification ${index}`, id: `Notifikasi ${index}` },
  body: { en: 'Somebody has finished a task.', id: 'Seseorang menyelesaikan tugas.' },
  readAt: index % 3 ? new Date().toISOString() : null,
  createdAt: new Date(Date.now() - index * 3_600_000).toISOString(),
}));

/** A learner with 500 friends and as many notifications scrolls through both, and looks for somebody. */
export const bench: Bench = async ({ address, openPhone }) => {
  const page = await openPhone();
  // Set before signing in, so that requests made on the way in are answered here too. The pattern
  // also matches deeper paths, such as the search below friends.
  await page.route(/\/api\/(friends|notifications)/, (route) => {
    const { pathname, searchParams } = new URL(route.request().url());
    return route.fulfill({
      json: { ok: true, ...replyTo(pathname, searchParams) },
      headers: { 'access-control-allow-origin': '*' },
    });
  });
  await signIn(page, address);
  const [friends, inbox, searches]: [number[], number[], number[]] = [[], [], []];
  for (let turn = 0; turn < 3; turn++) {
    await page.goto(`${address}/notifications`);
    await page.getByText('Notification 0').waitFor();
    inbox.push(await page.evaluate(longestFrameOfScroll, 'li'));
    await page.goto(`${address}/friends`);
    await page.getByText('Friend 0', { exact: true }).waitFor();
    friends.push(await page.evaluate(longestFrameOfScroll, '[aria-label="Remove Friend 0"]'));
    searches.push(...(await timesOfSearch(page)));
  }
  await page.close();
  return [
    ['longest frame while 500 friends scroll', median(friends), 'ms'],
    ['longest frame while a long inbox scrolls and grows', median(inbox), 'ms'],
    ['from the pause to the people found (at most 300)', median(searches), 'ms'],
  ];
};

function replyTo(path: string, query: URLSearchParams): object {
  if (path === '/api/notifications') {
    // Pages count from 1: page 2 with a size of 20 gives entries 20 to 39. A page past the end is
    // an empty list.
    const [page, size] = [Number(query.get('page')), Number(query.get('pageSize'))];
    return { data: notifications.slice((page - 1) * size, page * size), total: 500 };
  }
  if (path === '/api/friends') return { data: people };
  // Without a query it looks for a space, which no username contains, and finds nobody. "friend1"
  // matches 111 people, of whom the search returns 50.
  const found = people.filter(({ username }) => username.includes(query.get('q') ?? ' '));
  return { data: path.endsWith('/search') ? found.slice(0, 50) : [] };
}

async function timesOfSearch(page: Page): Promise<readonly number[]> {
  await page.getByRole('button', { name: 'Find people' }).click();
  const field = page.getByRole('searchbox');
  const times: number[] = [];
  for (const query of ['friend1', 'friend2', 'friend3']) {
    await field.fill('');
    await field.pressSequentially(query.slice(0, -1), { delay: 60 });
    // Not awaited yet: the listener in the page has to be there before the last key is pressed.
    // The other letters are typed earlier, so the one input event it hears is that of the last
    // letter.
    const search = page.evaluate(timeUntilFound, `Results for "${query}"`);
    await field.press(query.slice(-1));
    times.push(await search);
  }
  return times;
}

/** Runs in the page. Without the 400 ms for which the application waits whether more is typed. */
async function timeUntilFound(title: string): Promise<number> {
  const typed = new Promise<number>((done) =>
    document.addEventListener('input', () => done(performance.now()), { once: true }),
  );
  const start = await typed;
  // The title must match as well, because the results of an earlier search may still be on the
  // page.
  const isFound = () => document.querySelector('[aria-busy=false] h3')?.textContent === title;
  while (!isFound()) {
    await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
  }
  // Results that show 520 ms after the last letter count as 120 ms.
  return performance.now() - start - 400;
}
