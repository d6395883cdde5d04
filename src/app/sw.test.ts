/*
 * Drives the service worker through its events in a TestBrowser, which plays the caches, the
 * network and the published release. What a test checks is mostly what came over the line and
 * which files a version has afterwards. Each test begins with version one installed and activated
 * but none of its files fetched, so a test that needs the start keeps it first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { TestBrowser, type Release } from './test-browser';

const one: Release = {
  VERSION: 'one',
  parts: { start: '/assets/start-1', play: '/assets/play-1', help: '/assets/help-1' },
  FILES: ['/icon.png?1', '/assets/store-11111111.js'],
  FIRST: { parts: 1, files: 1 },
  LATER: ['/letters/1/'],
};
/**
 * Against one, play and store have new addresses and shared is new, while start, help and the icon
 * are the same and can be copied from the older cache.
 */
const two: Release = {
  ...one,
  VERSION: 'two',
  parts: { ...one.parts, play: '/assets/play-2', shared: '/assets/shared-2' },
  FILES: ['/icon.png?1', '/assets/store-22222222.js'],
};
/**
 * The page stands last because keep stores it after the files: a cache that has it is complete.
 */
const start = ['/assets/start-1', '/icon.png?1', '/'];

let browser: TestBrowser;
beforeEach(async () => {
  browser = new TestBrowser();
  await browser.meet(one);
  await browser.tell('install');
  await browser.tell('activate');
});
// Each meet puts stubs in place of globals such as fetch and caches, and some tests stop the
// clock; neither may reach the next test.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a first visit keeps the start, and what was cut short goes on from there', async () => {
  expect(browser.came).toEqual([]);
  browser.isCut = (file) => file === '/icon.png?1';
  expect(await browser.keep('first')).toBe('missing');
  expect(browser.filesOf('one')).toEqual(['/assets/start-1']); // without a page it does not start yet
  browser.isCut = () => false;
  browser.came.length = 0;
  expect(await browser.keep('first')).toBe('kept');
  // The page had not been stored, so it is fetched again; start-1 had, so it is not.
  expect(browser.came).toEqual(['/', '/icon.png?1']);
  browser.came.length = 0;
  expect(await browser.keep('all')).toBe('kept');
  expect(browser.came).toEqual(['/assets/play-1', '/assets/help-1', '/assets/store-11111111.js']);
  browser.isCut = () => true;
  expect(await (await browser.open('/help/faq', 'navigate'))?.text()).toContain('one');
});

// With only the start on the device, play and store were left for later and stay so in two. A part
// that one did not know at all, shared, cannot have been left, so it is fetched.
test.each([
  ['has everything', 'all', ['/assets/play-2', '/assets/shared-2', '/assets/store-22222222.js']],
  ['has only the start', 'first', ['/assets/shared-2']],
] as const)('a new version costs who %s what is new of that', async (_, files, fresh) => {
  await browser.keep(files);
  browser.came.length = 0;
  await browser.meet(two);
  await browser.tell('install');
  expect(browser.came).toEqual(['/', ...fresh]);
});

test('a version that is published in part does not take the place of a complete one', async () => {
  await browser.keep('first');
  await browser.meet(two);
  // The page still says one, so keep throws before it asks for any other file.
  browser.published = one;
  await expect(browser.tell('install')).rejects.toThrow('not published yet');
  browser.published = two;
  browser.isCut = (file) => file === '/assets/shared-2';
  await expect(browser.tell('install')).rejects.toThrow('Failed to fetch');
  // The cut has left two without a page, so it does not count as complete, and one has to outlast
  // it until three is there.
  await browser.meet({ ...two, VERSION: 'three' });
  browser.isCut = () => false;
  await browser.tell('install');
  await browser.tell('activate');
  expect([...browser.kept.keys()]).toEqual(['one', 'shelf', 'three']);
});

test('what is opened stays on the device, but no answer of the server', async () => {
  await browser.keep('first');
  // TestBrowser answers /api/me with 200, so it is not a failed status that keeps it out; the
  // letter and the last file get 404.
  for (const file of ['/assets/play-1', '/api/me', '/letters/1/a', '/assets/gone']) {
    await browser.open(file);
  }
  expect(browser.filesOf('one')).toEqual([...start, '/assets/play-1']);
});

test.each(['before', 'within'] as const)(
  'nobody waits for ever on a line that is dead %s the answer',
  async (when) => {
    await browser.keep('first');
    vi.useFakeTimers();
    browser.isDead = () => when;
    const text = browser.open('/assets/play-1').then((answer) => answer?.text());
    const kept = browser.keep('all');
    // Attached before the clock moves, or the rejection would come while nobody handles it.
    const isLost = expect(text).rejects.toThrow();
    await vi.advanceTimersByTimeAsync(20_000);
    await isLost;
    await vi.advanceTimersByTimeAsync(60_000); // what nobody waits for comes after it, and has longer
    expect(await kept).toBe('missing');
    browser.isDead = () => false;
    expect(await (await browser.open('/assets/play-1'))?.text()).toBe('/assets/play-1');
  },
);

test('what a page waits for has the line to itself', async () => {
  await browser.keep('first');
  browser.came.length = 0;
  vi.useFakeTimers();
  browser.isDead = (file) => file === '/assets/play-1' && 'within';
  const page = browser.open('/assets/play-1').then((answer) => answer?.text());
  const isOver = expect(page).rejects.toThrow();
  const all = browser.keep('all');
  await vi.advanceTimersByTimeAsync(19_000);
  // A request on the dead line is not listed in came, so the empty list shows that keep has
  // fetched nothing beside it in 19 of the 20 seconds.
  expect(browser.came).toEqual([]);
  browser.isDead = () => false;
  await vi.advanceTimersByTimeAsync(1000);
  await isOver;
  expect(await all).toBe('kept');
});

test('where room is wanted, the files go that nobody has opened', async () => {
  await browser.keep('all');
  await browser.open('/assets/play-1');
  browser.came.length = 0;
  await browser.tell('message', { data: 'make room' });
  // Opening play-1 took its mark away; help-1 and the store still carry theirs and go.
  expect([...browser.filesOf('one')].sort()).toEqual([...start, '/assets/play-1'].sort());
  browser.isCut = () => true;
  expect(await (await browser.open('/assets/play-1'))?.text()).toBe('/assets/play-1');
});

test('what is still being fetched then stays away', async () => {
  await browser.keep('first');
  // Not awaited yet, so that the message finds it at work. Stopping throws the same error as a
  // full cache, which is why the answer is full.
  const all = browser.keep('all');
  await browser.tell('message', { data: 'make room' });
  expect(await all).toBe('full');
  expect(browser.filesOf('one')).toEqual(start);
});

test('a device that gets full over the files gives that room back', async () => {
  await browser.keep('first');
  // Room for 4 files, where all of them with the page are 6. Whatever got in before the failure
  // must be gone again.
  browser.room = start.length + 1;
  expect(await browser.keep('all')).toBe('full');
  expect(browser.filesOf('one')).toEqual(start);
});
