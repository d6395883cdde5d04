import { beforeEach, describe, expect, test } from 'vitest';

import { branchRoots, places, to } from '../places';
import type { Layer } from './layers';
import { isShellCovered, shownStack, topPage } from './page';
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

test('a list keeps its search while one of its entries is shown', () => {
  router.go('/dictionary?q=neko');
  router.go('/dictionary/7');
  router.go('/dictionary/8');
  router.back();
  expect(router.location).toBe('/dictionary?q=neko');
  router.go('/dictionary');
  expect(router.location).toBe('/dictionary');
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

test('back presses lead from another branch to the first one as it was left, and out of there', () => {
  router.show(1);
  router.go('/learn/grammar');
  const places = Array.from({ length: 5 }, () => (router.back() ? router.location : 'outside'));
  expect(places).toEqual(['/learn', '/reading/5', '/reading', '/', 'outside']);
});

test('a back press goes to the highest thing that is open', () => {
  const taken: string[] = [];
  const take = (name: string, close?: () => void) => () => {
    taken.push(name);
    close?.();
  };
  const open = (layer: Layer) => {
    const close = router.layers.add(
      layer,
      take(layer, () => close()),
    );
  };
  const release = router.setGuard({
    holds: () => true,
    pressed: take('guard', () => release()),
  });
  void router.present(() => null, 'sheet');
  for (const layer of ['questions', 'celebration', 'gate', 'tour'] as const) open(layer);
  for (const _ of [1, 2, 3, 4]) router.back();
  expect(taken).toEqual(['celebration', 'tour', 'gate', 'questions']);
  expect(topPage(router.state)?.view).toBeDefined();
  router.back();
  expect(topPage(router.state)?.view).toBeUndefined();
  router.back();
  expect([router.location, taken.at(-1)]).toEqual(['/reading/5', 'guard']);
  router.back();
  expect(router.location).toBe('/reading');
});

test('who was called away in the middle of something finds it again, and once', () => {
  const finish = router.setGuard({ holds: () => true, pressed: () => {} });
  router.go('/play/versus/m');
  finish();
  router.go('/play/versus');
  router.enter(0);
  expect(router.location).toBe('/reading/5');
  router.go('/play');
  router.enter(0);
  expect(router.location).toBe('/');
});

describe('a page opened from a sheet', () => {
  let sheet: Promise<unknown>;
  const shown = () => shownStack(router.state).map((page) => (page.view ? 'sheet' : page.path));
  beforeEach(() => {
    sheet = router.present(() => null, 'sheet');
    void router.push('/dictionary/7');
  });

  test('stands in the shell, and leads back to the sheet', async () => {
    expect(isShellCovered(router.state)).toBe(false);
    expect(shown()).toEqual(['/', '/reading', '/reading/5', 'sheet', '/dictionary/7']);
    router.back();
    expect(shown().at(-1)).toBe('sheet');
    router.back();
    expect(await sheet).toBeUndefined();
    expect(router.location).toBe('/reading/5');
  });

  test('is left and found again with its branch', () => {
    router.show(1);
    router.show(0);
    expect(shown().slice(-2)).toEqual(['sheet', '/dictionary/7']);
  });

  test('closes the sheet when the learner goes on to another place', async () => {
    router.go('/reading/6');
    expect(shown()).toEqual(['/', '/reading', '/reading/6']);
    expect(await sheet).toBeUndefined();
  });
});

test('who changes the branch leaves no open sheet behind', async () => {
  const sheet = router.present(() => null, 'sheet');
  router.show(1);
  expect(await sheet).toBeUndefined();
  router.show(0);
  expect(topPage(router.state)?.view).toBeUndefined();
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
