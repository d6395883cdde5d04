import { beforeEach, describe, expect, test } from 'vitest';

import { accountIdOf } from '../account/account';
import { adoptionQueueProvider } from '../account/adoption';
import { readCompletedTours } from '../account/completed-tours';
import { sessionProvider } from '../account/session';
import { budi, TestDevice, type TestWindow } from '../account/test-device';
import { memoryStore } from '../data/database/memory-store';
import type { Store } from '../data/database/operations';
import { appDatabaseProvider } from '../data/database/provider';
import { adoptionQueue, syncStatus } from '../data/sync/providers';
import type { Place } from '../design/painters/spotlight-painter';
import { ownPrefs } from '../platform/prefs';
import { override } from '../state/provider';
import { activeTourProvider } from './active-tour';
import { TourAnchorRegistry, tourAnchors } from './tour-anchor';
import { tourCardPlacement } from './tour-card-placement';
import { tourControllerProvider } from './tour-controller';
import { tourLedgerProvider } from './tour-ledger';

/** A page on which the test puts things. */
class TestAnchors extends TourAnchorRegistry {
  readonly places = new Map<string, Place>();
  readonly shown: string[] = [];
  override measureTourAnchor = (id: string) => this.places.get(id) ?? null;
  override ensureTourAnchorVisible = (id: string) => void this.shown.push(id);
}

const place = (y: number): Place => ({ x: 10, y, width: 100, height: 40 });
const tours = '/api/user/tours';
let device: TestDevice;
let app: TestWindow;
let anchors: TestAnchors;
let store: Store;

beforeEach(async () => {
  device = new TestDevice();
  anchors = new TestAnchors();
  ({ store } = await memoryStore());
  app = await open();
});

async function open(): Promise<TestWindow> {
  const window = await device.open([
    override(tourAnchors, () => anchors),
    override(appDatabaseProvider, () => store),
    override(adoptionQueueProvider, adoptionQueue),
  ]);
  window.container.subscribe(syncStatus, () => {});
  return window;
}

const ledger = () => app.container.control(tourLedgerProvider);

describe('a tour', () => {
  const run = () => {
    const tour = tourControllerProvider('flashcard');
    app.container.listen(tour, () => {});
    expect(app.container.control(activeTourProvider).startTour('flashcard')).toBe(true);
    return app.container.control(tour);
  };

  test('finds what comes late, and follows it while the page moves', async () => {
    const tour = run();
    expect(tour.state).toMatchObject({ rect: null, waiting: true });
    await device.clock.pass(1000);
    anchors.places.set('review.card', place(50));
    await device.clock.pass(100);
    expect(tour.state).toMatchObject({ rect: place(50), waiting: false });
    anchors.places.set('review.card', place(300));
    await device.clock.pass(100);
    expect(tour.state.rect).toEqual(place(300));
    expect(anchors.shown).toEqual(['review.card']);
  });

  test('explains in the middle what never comes', async () => {
    const tour = run();
    await device.clock.pass(3600);
    expect(tour.state).toMatchObject({ rect: null, waiting: false });
    anchors.places.set('review.card', place(50));
    await device.clock.pass(1000);
    expect(tour.state.rect).toBeNull();
  });

  test('goes back and forth, and is done after its last step', async () => {
    const tour = run();
    tour.previousTourStep();
    tour.nextTourStep();
    tour.previousTourStep();
    expect(tour.state.index).toBe(0);
    const active = app.container.control(activeTourProvider);
    expect(active.startTour('learn')).toBe(false);
    tour.nextTourStep();
    tour.nextTourStep();
    expect([active.state, ledger().state.has('flashcard')]).toEqual([null, true]);
  });
});

test('a guest keeps the tours on the device, an account is told as well', async () => {
  await ledger().markTourCompleted('welcome');
  expect(await device.received(tours)).toEqual([]);
  await app.signIn(budi);
  await ledger().markTourCompleted('learn');
  await ledger().resetTourCompletion('welcome');
  expect([...ledger().state.keys()]).toEqual(['learn']);
  expect(await device.received(tours)).toMatchObject([
    { path: `${tours}/welcome/complete` },
    { path: `${tours}/learn/complete` },
    { method: 'DELETE', path: `${tours}/welcome` },
  ]);
  const again = await open();
  expect([...again.container.read(tourLedgerProvider).keys()]).toEqual(['learn']);
});

test('a tour that is to be shown again is so, also when the account hears of it much later', async () => {
  await app.signIn(budi);
  await ledger().markTourCompleted('learn');
  await app.session.refreshAccount();
  device.isOnline = false;
  await ledger().resetTourCompletion('learn');
  app = await open();
  ledger();
  await device.clock.pass(10);
  expect(ledger().state.has('learn')).toBe(false);
  device.isOnline = true;
  await device.clock.pass(60_000);
  await app.session.refreshAccount();
  await device.clock.pass(10);
  expect(ledger().state.has('learn')).toBe(false);
  expect((await device.received(tours)).at(-1)).toMatchObject({ method: 'DELETE' });
});

test('a tour that is to be shown again stays so when the account hears of it after a restart', async () => {
  await app.signIn(budi);
  await ledger().markTourCompleted('learn');
  await app.session.refreshAccount();
  device.isOnline = false;
  await ledger().resetTourCompletion('learn');
  device.isOnline = true;
  for (let restart = 0; restart < 2; restart++) {
    app = await open();
    await device.clock.pass(10_000);
    expect(ledger().state.has('learn')).toBe(false);
  }
  expect((await device.received(tours)).at(-1)).toMatchObject({ method: 'DELETE' });
});

test('a tour that was just seen and is to be shown again is so, whatever the account has heard', async () => {
  await app.signIn(budi);
  await ledger().markTourCompleted('learn');
  device.isOnline = false;
  await ledger().resetTourCompletion('learn');
  await ledger().markTourCompleted('welcome');
  device.isOnline = true;
  await app.session.refreshAccount();
  expect(ledger().state.has('learn')).toBe(false);
  app = await open();
  await device.clock.pass(10_000);
  expect(ledger().state.has('learn')).toBe(false);
});

test('what one learner has seen is not recorded for the next', async () => {
  await ledger().markTourCompleted('welcome');
  await app.signIn();
  await ledger().markTourCompleted('learn');
  await app.session.signOut();
  expect(ledger().state.size).toBe(0);
  await ledger().markTourCompleted('play');
  await app.signIn(budi);
  expect([...ledger().state.keys()]).toEqual(['play']);
  await device.clock.pass(10);
  const told = (await device.received(tours)).slice(1);
  expect(told).toMatchObject([{ path: `${tours}/play/complete` }]);
});

test('a tour that ends while the account is told of earlier ones is not forgotten', async () => {
  await ledger().markTourCompleted('welcome');
  let open = () => {};
  app.container.listen(sessionProvider, () => (open = device.holdAnswers()), accountIdOf);
  const signingIn = app.signIn(budi);
  await expect.poll(() => app.who).toBe(budi);
  void ledger().markTourCompleted('learn');
  open();
  await signingIn;
  const known = readCompletedTours(app.container.read(ownPrefs));
  expect([...known.keys()]).toEqual(['welcome', 'learn']);
});

test('what the account knows counts before what the device knows', async () => {
  await ledger().markTourCompleted('learn');
  const completedTours = { learn: '2026-01-01', play: '2026-01-02', help: '' };
  await device.tellServer('learner', { email: budi, settings: { completedTours } });
  await app.signIn(budi);
  expect(Object.fromEntries(ledger().state)).toEqual({ learn: '2026-01-01', play: '2026-01-02' });
});

test.each([
  ['below it', place(540), 120, { top: 592 }],
  ['above it where it is too high for the room below', place(540), 210, { bottom: 272 }],
  ['above it where there is too little room below', place(600), 120, { bottom: 212 }],
  ['in the middle where there is too little of both', { ...place(150), height: 500 }, 120, {}],
  ['in the middle without it', null, 120, {}],
])('the card stands %s', (_, hole, cardHeight, expected) => {
  const screen = { height: 800, topInset: 24, bottomInset: 16 };
  const middle = { top: 0, bottom: 0 };
  expect(tourCardPlacement(hole, screen, cardHeight)).toEqual(
    Object.keys(expected).length > 0 ? expected : middle,
  );
});
