import type { Page } from '@playwright/test';

import { seed } from '../server/shared/learners';
import type { Fetch } from '../src/core/network/engine';
import { median, server, signIn, type Application, type Bench } from './bench';
import { newDevice } from './device';

/** A world of its own: the others are not measured with so much in it. */
const world = { 'x-world': 'veteran' };

/** Somebody who has learnt for three years looks at the statistics, and leaves a page open. */
export const bench: Bench = async (application) => {
  const { email } = await ask<{ email: string }>('POST', '/test/veteran');
  const { token } = await ask<{ token: string }>('POST', '/auth/login', { ...seed, email });
  const statistics = [];
  for (let turn = 0; turn < 5; turn++) statistics.push(await timeOfStatistics(token));
  return [
    ['statistics on the local server (at most 300)', median(statistics), 'ms'],
    ['cards that a new device has after its first sync (all)', await firstCards(token), '%'],
    [
      'a minute of an idle review card (at most 3)',
      await idle(application, openCard),
      '% of a core',
    ],
    ['a minute of an idle home (at most 1)', await idle(application), '% of a core'],
    [
      'a minute of an idle learning path (at most 1)',
      await idle(application, openPath),
      '% of a core',
    ],
    ['the browser alone, which is in all of them', await idle(application, leave), '% of a core'],
  ];
};

async function ask<T>(method: string, path: string, body?: object, token = ''): Promise<T> {
  const headers = { ...world, authorization: `Bearer ${token}` };
  const sent = body ? { body: JSON.stringify(body) } : {};
  const answer = await fetch(server + path, { method, headers, ...sent });
  return ((await answer.json()) as { readonly data: T }).data;
}

async function timeOfStatistics(token: string): Promise<number> {
  const start = performance.now();
  for (const path of ['/api/flashcard/stats', '/api/user/mastery/points']) {
    await ask('GET', path, undefined, token);
  }
  return performance.now() - start;
}

/** Of those that the account has. The sync goes on by itself until nothing is left. */
async function firstCards(token: string): Promise<number> {
  const inWorld: Fetch = (address, { headers, ...init }) =>
    fetch(address, { ...init, headers: { ...Object.fromEntries(new Headers(headers)), ...world } });
  const { store, tokens, engine } = await newDevice('veteran', server, inWorld);
  await tokens.write(token);
  const { pull } = await engine.syncNow();
  if (pull.failure) throw new Error(String(pull.failure));
  while (await store.hasMoreToPull('veteran')) {
    await new Promise((done) => setTimeout(done, 50)); // others have their turn, too
  }
  const counts = await store.countCards('veteran', Date.now());
  const { totals } = await ask<{ totals: { words: number } }>(
    'GET',
    '/api/flashcard/stats',
    undefined,
    token,
  );
  return (counts.reduce((sum, { total }) => sum + total, 0) / totals.words) * 100;
}

async function openCard(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Review', exact: true }).click();
  await page.getByRole('button', { name: 'Start cram' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Start cram' }).click();
  await page.getByRole('heading', { name: /^0 of / }).waitFor();
}

async function openPath(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Learn', exact: true }).click();
  await page.getByText('You are here').waitFor();
}

async function leave(page: Page): Promise<void> {
  await page.goto('about:blank');
}

/** What all of the browser takes of a desktop's core in the first minute after the last touch. */
async function idle(
  { address, openPhone }: Application,
  open?: (page: Page) => Promise<void>,
): Promise<number> {
  const page = await openPhone({ isFast: true });
  await signIn(page, address);
  await page.waitForTimeout(10_000); // the first cards arrive
  await open?.(page);
  await page.waitForTimeout(35_000); // the browser tidies up after the start, and all comes to rest
  await page.mouse.move(200, 5);
  const before = await workOf(page);
  await page.waitForTimeout(60_000);
  const work = (await workOf(page)) - before;
  await page.close();
  return (work / 60) * 100;
}

/** The seconds for which all its processes have worked. */
async function workOf(page: Page): Promise<number> {
  const devTools = await page.context().browser()?.newBrowserCDPSession();
  const { processInfo } = (await devTools?.send('SystemInfo.getProcessInfo')) ?? {};
  return (processInfo ?? []).reduce((sum, { cpuTime }) => sum + cpuTime, 0);
}
