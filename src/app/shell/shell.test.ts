import { expect, test } from 'vitest';

import { branchRoots, places } from '../../core/places';
import { Router } from '../../core/router/router';
import { containerStyleFor, isSessionPath } from './paths';
import { activePlayTab } from './play-tabs';
import { isProtectedPath, redirectFor, RememberedPath } from './redirect';
import { accountDestinations, visibleSections, type Visitor } from './sections';

function start(location: string, signedIn: boolean) {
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
  router.go('/friends');
  sign(true);
  expect(router.location).toBe('/collection');
  sign(false);
  expect(router.location).toBe('/auth/login');
});

test('a place remembered and then left is forgotten at sign-in', () => {
  const { router, sign } = start('/settings', false);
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
  router.show(1);
  expect(router.location).toBe('/auth/login');
});

test.each([
  ['/jukutown', false],
  ['/juku/join/ABC', true],
  ['/learn/lesson/intro', false],
  ['/learn/grammar/browse', true],
])('%s is closed to guests: %s', (path, isClosed) => expect(isProtectedPath(path)).toBe(isClosed));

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

test.each([
  [
    'a guest',
    { signedIn: false, capabilities: new Set() },
    {
      learn: '/learn /quiz /discovery /reading /translate',
      practice: '/practice /kana /word-practice /flashcard /draw /speak',
      play: '/play /play/versus /play/leaderboard',
      library: '/dictionary',
      account: '/help /about',
    },
  ],
  [
    'a learner whose device reads text from its camera',
    { signedIn: true, capabilities: new Set(['cameraLookup']) },
    {
      learn: '/learn /learn/grammar /quiz /discovery /reading /translate /juku',
      practice: '/practice /kana /word-practice /flashcard /draw /speak',
      play: '/play /play/versus /play/leaderboard /friends',
      library: '/dictionary /collection /ocr',
      account: '/daily-claim /settings /help /about',
    },
  ],
] satisfies [string, Visitor, object][])('%s sees what they can use', (_, visitor, expected) => {
  const pathsOf = (places: readonly { path: string }[]) => places.map(({ path }) => path).join(' ');
  const shown = visibleSections(visitor).map((one) => [one.category, pathsOf(one.destinations)]);
  const account = pathsOf(accountDestinations(visitor));
  expect({ ...Object.fromEntries(shown), account }).toEqual(expected);
});
