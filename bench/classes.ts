/*
 * Times how fast a big class opens and scrolls, with made-up replies in place of the server's
 * class data. The fixtures are built once, and a route handler looks them up by path while the
 * page signs in against the real server. Five turns each open the class anew and then scroll it,
 * and the medians are reported.
 */
import { longestFrameOfScroll, median, signIn, type Bench } from './bench';

const classroom = {
  id: 'large',
  name: 'Large class',
  code: 'BIG-100',
  status: 'ACTIVE',
  studentCount: 100,
  energy: 70,
  streakDays: 6,
  myRole: 'STUDENT',
};
const members = Array.from({ length: 100 }, (_, index) => ({
  userId: `u${index}`,
  displayName: `Student ${index}`,
  username: `student${index}`,
  role: 'STUDENT',
}));
const states = ['NOT_STARTED', 'IN_PROGRESS', 'COMPLETED', 'COMPLETED_LATE'];
/**
 * The states take turns, so each stands on 50 tasks. `Date.UTC` carries days over the month: index
 * 0 is 31 December 2025, and index 199 is 18 July 2026.
 */
const tasks = Array.from({ length: 200 }, (_, index) => ({
  id: `t${index}`,
  title: `Task ${index} for the market`,
  targetKind: 'SRS_WORDS_MASTERED',
  targetThreshold: 20,
  dueAt: new Date(Date.UTC(2026, 0, index)).toISOString(),
  mySubmission: { state: states[index % 4], progressValue: index % 20, progressTarget: 20 },
}));
/**
 * Keys are exact path names without a query. Another path under the same two prefixes is still
 * answered as ok, but without data.
 */
const replies: { readonly [path: string]: unknown } = {
  '/api/juku/overview': { asStudent: { summary: classroom, pendingAssignments: 100 } },
  '/api/classroom/large': { ...classroom, members },
  '/api/classroom/large/assignments': tasks,
  '/api/classroom/large/announcements': [],
};

/** A class of 100 learners with 200 tasks is opened from the list of classes, and scrolled. */
export const bench: Bench = async ({ address, openPhone }) => {
  const page = await openPhone();
  // Set up before signing in, so that no matching request of the page reaches the server. The
  // header is needed because the API has another origin than the page.
  await page.route(/\/api\/(juku|classroom)/, (route) =>
    route.fulfill({
      json: { ok: true, data: replies[new URL(route.request().url()).pathname] },
      headers: { 'access-control-allow-origin': '*' },
    }),
  );
  await signIn(page, address);
  const opened: number[] = [];
  const frames: number[] = [];
  for (let turn = 0; turn < 5; turn++) {
    await page.goto(`${address}/juku`);
    await page.getByText('Large class').waitFor();
    await page.waitForTimeout(1500); // as long as a learner looks before the next press
    // Only the function's own source is sent to the page, so `openClass` can use nothing else from
    // this module.
    opened.push(await page.evaluate(openClass));
    frames.push(await page.evaluate(longestFrameOfScroll, '[role=tabpanel]'));
  }
  await page.close();
  return [
    ['from a tap to a class with 200 tasks (at most 500)', median(opened), 'ms'],
    ['longest frame while it scrolls', median(frames), 'ms'],
  ];
};

/** Runs in the page. */
async function openClass(): Promise<number> {
  const start = performance.now();
  const cards = Array.from(document.querySelectorAll('button'));
  cards.find(({ textContent }) => textContent?.includes('Large class'))?.click();
  while (!document.querySelector('[role=tabpanel] button')) {
    // The timer set within a frame callback fires after that frame, so the next look comes once
    // the browser has had its chance to draw.
    await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
  }
  return performance.now() - start;
}
