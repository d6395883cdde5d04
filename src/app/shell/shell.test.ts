/*
 * Checks the rules of the shell together: redirects of guests, which paths light a tab, the
 * drawing style, session paths and the menu. The redirect tests drive a real Router with the real
 * places and change sign-in while it runs; the tables of paths call the plain functions. The last
 * test ties the two sides together, since an entry the menu shows must also be one the router lets
 * the same visitor reach.
 */
import { expect, test } from 'vitest';

import { branchRoots, placeAt, places } from '../../core/places';
import { Router } from '../../core/router/router';
import { containerStyleFor, isSessionPath } from './paths';
import { activePlayTab } from './play-tabs';
import { isProtectedPath, redirectFor, RememberedPath } from './redirect';
import { accountDestinations, visibleSections, type Visitor } from './sections';

function start(location: string, signedIn: boolean) {
  // An object, so that redirect reads the present value at each call. sign changes it first and
  // refreshes after, since the router has to ask redirect again with the new value.
  const learner = { signedIn };
  const remembered = new RememberedPath();
  const redirect = (path: string) => redirectFor(path, learner.signedIn, remembered);
  const router = new Router({ places, roots: branchRoots, redirect }, location);
  const sign = (isIn: boolean) => {
    learner.signedIn = isIn;
    router.refresh();
  };
  return { router, sign };
}

test('the first closed place asked for is where sign-in leads to', () => {
  const { router, sign } = start('/collection?sort=recent', false);
  expect(router.location).toBe('/auth/login');
  // Closed to guests as well, but /collection was asked for first and stays the remembered one.
  router.go('/friends');
  sign(true);
  expect(router.location).toBe('/collection');
  sign(false);
  expect(router.location).toBe('/auth/login');
});

test('a place remembered and then left is forgotten at sign-in', () => {
  const { router, sign } = start('/settings', false);
  // Guests may open /learn, so going there gives up the remembered /settings.
  router.go('/learn');
  sign(true);
  expect(router.location).toBe('/learn');
  router.go('/auth/login');
  expect(router.location).toBe('/auth/login');
});

test('a closed page in another tab is not shown after signing out', () => {
  const { router, sign } = start('/learn/grammar', true);
  router.go('/');
  sign(false);
  // The branch still holds /learn/grammar from before signing out, so showing it has to ask
  // redirect again.
  router.show(1);
  expect(router.location).toBe('/auth/login');
});

test.each([
  ['/jukutown', false],
  ['/juku/join/ABC', true],
  ['/learn/lesson/intro', false],
  ['/learn/grammar/browse', true],
])('%s is closed to guests: %s', (path, isClosed) => expect(isProtectedPath(path)).toBe(isClosed));

// A tab stays lit on pages beneath it. /play/calibration lights Versus without being beneath it,
// and /play/challenge lights none.
test.each([
  ['/play/', '/play'],
  ['/play/versus/m1', '/play/versus'],
  ['/play/calibration', '/play/versus'],
  ['/play/tournament/42', '/play/tournament'],
  ['/play/challenge', undefined],
])('%s lights the tab %s', (path, tab) => expect(activePlayTab(path)?.path).toBe(tab));

test.each([
  ['/', 'classic'],
  ['/dictionary', 'desk'],
  ['/playground', 'desk'],
  ['/play/versus/abc', 'classic'],
])('%s is drawn %s', (path, style) => expect(containerStyleFor(path)).toBe(style));

test.each([
  ['/learn/lesson/intro', true],
  ['/play/versus/history', false],
  ['/play/versus/m1', true],
  ['/draw', false],
])('%s is a session: %s', (path, isSession) => expect(isSessionPath(path)).toBe(isSession));

const guest: Visitor = { signedIn: false, capabilities: new Set() };
const learner: Visitor = { ...guest, signedIn: true };
const learnerWithCamera: Visitor = { ...learner, capabilities: new Set(['cameraLookup']) };

/**
 * Flattens the account list and the sections to bare paths, so one includes call covers the whole
 * menu.
 */
const menuOf = (visitor: Visitor) =>
  [{ destinations: accountDestinations(visitor) }, ...visibleSections(visitor)].flatMap(
    ({ destinations }) => destinations.map(({ path }) => path),
  );

test.each([
  ['/dictionary', [true, true, true]],
  ['/help', [true, true, true]],
  ['/collection', [false, true, true]],
  ['/daily-claim', [false, true, true]],
  ['/ocr', [false, false, true]],
])('%s is there for guests, for learners, and with a camera that reads: %j', (path, expected) => {
  const menus = [guest, learner, learnerWithCamera].map(menuOf);
  expect(menus.map((menu) => menu.includes(path))).toEqual(expected);
});

test.each([
  ['a guest', guest],
  ['a learner', learnerWithCamera],
])('every entry of the menu leads %s to its place', (_, visitor) => {
  for (const path of menuOf(visitor)) {
    expect(placeAt(path), path).toBeDefined();
    // Each path gets a fresh router, so a place remembered for one entry cannot affect the next.
    expect(start(path, visitor.signedIn).router.location).toBe(path);
  }
});
