import { beforeEach, describe, expect, test } from 'vitest';

import { branchRoots, places, to } from '../places';
import { shownStack, topPage } from './page';
import { matcher } from './places';
import { Router } from './router';

const match = matcher(places);

test.each([
  ['/', '/'],
  ['/help/faq', '/ /help /help/faq'],
  ['/help/kana/dakuten', '/ /help /help/:category /help/:category/:slug'],
  ['/dictionary/kanji/日', '/ /dictionary /dictionary/kanji/:char'],
  ['/juku/join/ABC', '/ /juku /juku/join/:code'],
  ['/juku/7/assignments/3', '/ /juku /juku/:classId /juku/:classId/assignments/:aid'],
  ['/settings/privacy/blocked', '/ /settings /settings/privacy /settings/privacy/blocked'],
  ['/play/versus/history', '/play /play/versus /play/versus/history'],
  ['/play/versus/m1?x=1#y', '/play /play/versus /play/versus/:matchId'],
  ['/auth/login', '/auth/login'],
  ['/settings/device', ''],
])('%s stands on the pages below it', (location, chain) => {
  const patterns = match(location).map(({ pattern }) => pattern);
  expect(patterns.join(' ')).toBe(chain);
});

test('parameters are written and read back, whatever they hold', () => {
  const params = { classId: 'a/b?', aid: '3%' };
  const location = to('/juku/:classId/assignments/:aid', params, { tab: 'new one' });
  expect(match(location).at(-1)).toMatchObject({ params });
  expect(match(location).at(-1)?.query.get('tab')).toBe('new one');
  expect(match('/u/100%').at(-1)?.params).toEqual({ username: '100%' });
  // @ts-expect-error a parameter is missing
  expect(to('/juku/:classId')).toBe('/juku/');
});

let router: Router;
const ids = () => shownStack(router.state).map(({ id }) => id);
beforeEach(() => {
  router = new Router({ places, roots: branchRoots }, '/reading/5');
});

test('going on keeps the pages that stay in place', () => {
  const [home, shelf, passage] = ids();
  router.go('/reading/6');
  expect(ids().slice(0, 2)).toEqual([home, shelf]);
  expect(ids()[2]).not.toBe(passage);
  const other = ids()[2];
  router.go('/reading/6?size=2');
  expect(ids()[2]).toBe(other);
  expect(topPage(router.state)?.query.get('size')).toBe('2');
});

test('pages on top end with what they are closed with', async () => {
  const replaced = router.push<string>('/u/ann');
  void router.push('/u/bob', { replace: true });
  expect(await replaced).toBeUndefined();
  const sheet = router.present<string>(() => null, 'sheet');
  expect(router.location).toBe('/u/bob');
  router.pop('chosen');
  expect(await sheet).toBe('chosen');
  expect(router.location).toBe('/u/bob');
});

test('a link that is tapped again while its page loads opens it once', () => {
  void router.push('/u/ann');
  void router.push('/u/ann');
  router.back();
  expect(router.location).toBe('/reading/5');
});

test('closing what is closed already closes nothing else', () => {
  let close = () => {};
  void router.present((done) => (close = done), 'sheet');
  close();
  const before = router.location;
  close();
  expect(router.location).toBe(before);
});

test('branches stay as they were left; asked for again, one returns to its first page', () => {
  const [home] = ids();
  router.show(1);
  expect(router.location).toBe('/learn');
  router.show(0);
  expect(router.location).toBe('/reading/5');
  router.show(0);
  expect(ids()).toEqual([home]);
  expect(router.back()).toBe(false);
});

test('a sheet takes the back press before the guard, and the guard before the stack', () => {
  let asked = 0;
  const remove = router.setGuard({ holds: () => true, pressed: () => asked++ });
  void router.present(() => null, 'sheet');
  router.back();
  expect([router.state.over.length, asked]).toEqual([0, 0]);
  router.back();
  router.back();
  expect([router.location, asked]).toEqual(['/reading/5', 2]);
  remove();
  router.back();
  expect(router.location).toBe('/reading');
});

describe('with a closed place', () => {
  let isOpen = true;
  const redirect = (path: string) =>
    path.startsWith('/friends') && !isOpen ? '/auth/login' : undefined;
  beforeEach(() => {
    isOpen = true;
    router = new Router({ places, roots: branchRoots, redirect }, '/friends');
  });

  test.each(['//friends', '/friends/', '/\\friends'])('%s is no way around', (location) => {
    isOpen = false;
    router.go(location);
    expect(router.location).toBe('/auth/login');
  });

  test('who is sent away from it can go back to where they were', () => {
    isOpen = false;
    router = new Router({ places, roots: branchRoots, redirect }, '/help/faq');
    router.go('/friends');
    expect(router.location).toBe('/auth/login');
    router.back();
    expect(router.location).toBe('/help/faq');
  });

  test('when it closes while it is shown, nothing else stays open either', () => {
    isOpen = false;
    router.refresh();
    expect([router.location, router.canPop]).toEqual(['/auth/login', false]);
    expect(router.state.stacks.flat()).toEqual([]);
  });

  test('it is not uncovered after it was closed', () => {
    void router.push('/u/ann');
    isOpen = false;
    router.refresh();
    expect(router.location).toBe('/u/ann');
    router.back();
    expect(router.location).toBe('/auth/login');
  });
});

test('an unknown place is an address of this application, however it is written', () => {
  router.go('//elsewhere.example/x?y=1');
  expect(router.location).toBe('/elsewhere.example/x?y=1');
  expect(topPage(router.state)?.pattern).toBe('');
});
