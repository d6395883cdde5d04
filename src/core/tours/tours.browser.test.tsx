import '../design/base.css';
import type { ReactNode } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page, userEvent } from 'vitest/browser';

import { Session } from '../account/account';
import { sessionProvider } from '../account/session';
import { CopyDensityScope } from '../design/density';
import type { CopyDensity } from '../models/design';
import { MemoryStorage } from '../platform/memory-storage';
import { Prefs, prefsProvider } from '../platform/prefs';
import { RouterScope } from '../router/context';
import { layersProvider } from '../router/layers';
import { Router } from '../router/router';
import { RouterView } from '../router/view';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { ProviderScope } from '../state/react';
import { activeTourProvider } from './active-tour';
import { TourAnchor } from './tour-anchor';
import { TourHost } from './tour-host';
import { TourLauncher } from './tour-launcher';
import { tourLedgerProvider } from './tour-ledger';
import { wantedTours } from './wanted-tours';

const places = { '/cards': { branch: 0 }, '/cards/:id': { branch: 0 } };
const tapped = vi.fn();
let router: Router;
let scope: Container;

/** The first thing that the tour explains is far down the page. */
const Cards = () => (
  <>
    <TourLauncher tour="flashcard" />
    <div style={{ height: 3000 }} />
    <TourAnchor id="review.card">
      <button type="button" style={{ height: 60 }} onClick={tapped}>
        水
      </button>
    </TourAnchor>
    <div style={{ height: 3000 }} />
  </>
);

beforeEach(async () => {
  scope = new Container([
    override(prefsProvider, () => new Prefs(new MemoryStorage())),
    override(sessionProvider, () => Session.guest()),
  ]);
  router = new Router(
    { places, roots: ['/cards'], layers: scope.read(layersProvider) },
    '/cards/7',
  );
  ({ rerender } = await render(application('standard')));
});

let rerender: (application: ReactNode) => Promise<void>;

const application = (density: CopyDensity) => (
  <ProviderScope container={scope}>
    <CopyDensityScope density={density}>
      <RouterScope router={router}>
        <RouterView
          shell={({ children }) => children}
          screen={({ path }) => (path === '/cards' ? <Cards /> : <h1>{path}</h1>)}
        />
      </RouterScope>
    </CopyDensityScope>
    <TourHost />
  </ProviderScope>
);

const step = (number: number) => page.getByRole('dialog', { name: `Step ${number} of 2` });

test('a tour starts when its page comes to the front, and lights what it explains', async () => {
  await expect.element(page.getByRole('heading', { name: '/cards/7' })).toBeVisible();
  expect(step(1).query()).toBeNull();
  router.back();
  await expect.element(step(1)).toBeVisible();
  const thing = page.getByRole('button', { name: '水' }).element();
  const ring = () => step(1).element().querySelector('[class*=ring]')?.getBoundingClientRect();
  await vi.waitFor(
    () => {
      const { x, y, height } = thing.getBoundingClientRect();
      expect(y).toBeLessThan(innerHeight);
      expect(ring()).toMatchObject({ x: x - 8, y: y - 8, height: height + 16 });
    },
    { timeout: 30_000 },
  );
  const { x, y } = thing.getBoundingClientRect();
  await step(1).click({ position: { x: x + 5, y: y + 5 } });
  expect(tapped).not.toHaveBeenCalled();
  await step(1).getByRole('button', { name: 'Skip' }).click();
  await expect.poll(() => thing.getBoundingClientRect().y).toBeGreaterThan(innerHeight);
});

test('it waits for another time when it is put off, and ends when it is skipped', async () => {
  const comeBack = async () => {
    void router.push('/cards/8');
    await expect.element(page.getByRole('heading', { name: '/cards/8' })).toBeVisible();
    await expect.element(step(1)).not.toBeInTheDocument();
    router.back();
    await expect.element(step(1)).toBeVisible();
  };
  router.back();
  await expect.element(step(1)).toBeVisible();
  await userEvent.keyboard('{Escape}');
  await expect.element(step(1)).not.toBeInTheDocument();
  await comeBack();
  router.back();
  await expect.element(step(1)).not.toBeInTheDocument();
  expect(router.location).toBe('/cards');
  await comeBack();
  await comeBack(); // another page has taken its place meanwhile
  expect(scope.read(tourLedgerProvider).size).toBe(0);
  await step(1).getByRole('button', { name: 'Skip' }).click();
  await expect.element(step(1)).not.toBeInTheDocument();
  expect([...scope.read(tourLedgerProvider).keys()]).toEqual(['flashcard']);
});

test('who wants few words sees a tour once they have asked for it', async () => {
  await rerender(application('lean'));
  router.back();
  await expect.element(page.getByRole('button', { name: '水' })).toBeVisible();
  await new Promise((resolve) => setTimeout(resolve, 600)); // by then it would have begun
  expect(step(1).query()).toBeNull();
  scope.control(wantedTours).add('flashcard');
  await expect.element(step(1)).toBeVisible();
});

test('only who has a keyboard is told of keys', async () => {
  scope.control(activeTourProvider).startTour('help-home');
  const card = page.getByRole('dialog', { name: 'Step 1 of 3' });
  await expect.element(card).toHaveTextContent('Look up any feature or question.');
  await expect.element(card).not.toHaveTextContent('Ctrl K');
  await page.viewport(1280, 800);
  await expect.element(card).toHaveTextContent('Ctrl K opens search');
});
