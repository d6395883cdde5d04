import { once } from 'node:events';
import { createServer, request } from 'node:http';
import type { AddressInfo } from 'node:net';

import type { Page } from '@playwright/test';

import { seed } from '../server/shared/learners';

/** What a measurement gives: a name, a number and its unit. */
export type Figure = readonly [name: string, value: number, unit: string];

/** One file in this folder, which exports this as `bench`. */
export type Bench = (application: Application) => Promise<readonly Figure[]> | readonly Figure[];

/** The built application, served as to learners. */
export interface Application {
  readonly address: string;
  /** A new device, with nothing kept, and mostly a processor slowed four times like a cheap phone's. */
  readonly openPhone: (device?: Device) => Promise<Page>;
}

/** What the browser is started with, and may use. */
export interface Device {
  /** Not slowed: where its work is counted, and not how long somebody waits. */
  readonly isFast?: boolean;
  readonly args?: string[];
  readonly permissions?: string[];
}

/** The local API server, also for what needs no page. */
export const server = `http://127.0.0.1:${process.env.API_PORT}`;

export function median(values: readonly number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
}

export async function signIn(page: Page, address: string): Promise<void> {
  await page.goto(`${address}/auth/login`);
  await page.getByLabel('Email').fill(seed.email);
  await page.getByRole('textbox', { name: 'Password' }).fill(seed.password);
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: /^Reviews due/ }).waitFor();
}

/** Runs in the page, and scrolls what holds such an element. No number when nothing moves. */
export async function longestFrameOfScroll(inside: string): Promise<number> {
  const frame = () => new Promise<number>(requestAnimationFrame);
  await new Promise((done) => setTimeout(done, 1000));
  let page = document.querySelector(inside);
  while (page && !/auto|scroll/.test(getComputedStyle(page).overflowY)) page = page.parentElement;
  let [longest, last] = [0, await frame()];
  for (let step = 0; page && step < 60; step++) {
    page.scrollTop += 60;
    const now = await frame();
    longest = Math.max(longest, now - last);
    last = now;
  }
  return page?.scrollTop ? longest : Number.NaN;
}

/** A way to the server that tells what has come over it. */
export interface CountedLine {
  readonly address: string;
  /** The files that devices have received until now, compressed as they came (kB). */
  readonly received: () => number;
  readonly close: () => void;
}

export async function countedLine(address: string): Promise<CountedLine> {
  let bytes = 0;
  const line = createServer(({ url = '/', method, headers }, response) => {
    const asked = request(new URL(url, address), { method, headers }, (answer) => {
      response.writeHead(answer.statusCode ?? 502, answer.headers);
      answer.on('data', (part: Buffer) => (bytes += part.length));
      answer.pipe(response);
    });
    asked.end();
  });
  await once(line.listen(0), 'listening');
  const { port } = line.address() as AddressInfo;
  return {
    address: `http://localhost:${port}`,
    received: () => bytes / 1000,
    close: () => line.close(),
  };
}
