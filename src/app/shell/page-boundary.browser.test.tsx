/*
 * Drives PageBoundary in a real browser through faults, code that fails to load and code that is
 * slow, and looks for the words and buttons a learner would find. One shared switch, isBroken,
 * makes the sample screens fail; a test turns it off when the next try should go well. Each test
 * builds its own Router and Container, so no kept state passes from one to the next.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { connectionProvider } from '../../core/platform/online';
import { RouterScope } from '../../core/router/context';
import { lazyScreen } from '../../core/router/lazy-screen';
import { Router } from '../../core/router/router';
import { RouterView } from '../../core/router/view';
import { Container } from '../../core/state/container';
import { provider } from '../../core/state/provider';
import { ProviderScope, useWatch } from '../../core/state/react';
import { PageBoundary } from './page-boundary';

/**
 * Read at the moment of each render, provider run or load, so turning it off changes only what
 * happens after that.
 */
let isBroken: boolean;

/**
 * Throws while the provider is being built, not in the component itself. This case passes through
 * scope.mend(), which the page calls before it renders again.
 */
const kept = provider('kept', () => {
  if (isBroken) throw new Error('This test breaks a provider.');
  return 'Whole';
});
const Watching = () => <h1>{useWatch(kept)}</h1>;

function Fragile() {
  if (isBroken) throw new Error('This test breaks the page.');
  return <h1>Whole</h1>;
}

/**
 * Rejects with a plain Error, yet the table expects the connection text, which PageBoundary shows
 * only for ScreenNotLoaded. So the case also covers how lazyScreen reports a failed load.
 */
const load = () => (isBroken ? Promise.reject(new Error('No line.')) : Promise.resolve(Fragile));

beforeEach(() => {
  // Tests end with the switch off, so it is set again before each one.
  isBroken = true;
  vi.spyOn(console, 'error').mockImplementation(() => {}); // React tells of the fault as well
});

test.each([
  ['A fault', Fragile, 'Everything you have done is saved.'],
  ['A provider that is kept', Watching, 'Everything you have done is saved.'],
  ['Code that did not arrive', lazyScreen(load), 'Check your connection'],
])('%s leaves a way out, and the next try may go well', async (_, Screen, reason) => {
  // The location is not '/', because at '/' the way home is not drawn. No RouterView is used here,
  // so the boundary shows its child whatever the location.
  const router = new Router({ places: { '/': { branch: 0 } }, roots: ['/'] }, '/nowhere');
  await render(
    <ProviderScope container={new Container()}>
      <RouterScope router={router}>
        <PageBoundary>
          <Screen />
        </PageBoundary>
      </RouterScope>
    </ProviderScope>,
  );
  await expect.element(page.getByText(reason)).toBeVisible();
  const again = page.getByRole('button', { name: 'Try again' });
  // Pressed while still broken: a try that fails must bring the notice and its button back, ready
  // for the second press.
  await again.click();
  await expect.element(page.getByText(reason)).toBeVisible();
  isBroken = false;
  await again.click();
  await expect.element(page.getByRole('heading', { name: 'Whole' })).toBeVisible();
});

test('a page whose code did not arrive comes by itself with the connection', async () => {
  const router = new Router({ places: { '/': { branch: 0 } }, roots: ['/'] }, '/nowhere');
  const container = new Container();
  const Screen = lazyScreen(load);
  await render(
    <ProviderScope container={container}>
      <RouterScope router={router}>
        <PageBoundary>
          <Screen />
        </PageBoundary>
      </RouterScope>
    </ProviderScope>,
  );
  await expect.element(page.getByText('Check your connection')).toBeVisible();
  isBroken = false;
  // Lost first and then back, so that there is a return of the connection to react to. No button
  // is pressed in this test.
  container.control(connectionProvider).tell(false);
  container.control(connectionProvider).tell(true);
  await expect.element(page.getByRole('heading', { name: 'Whole' })).toBeVisible();
});

test('a page whose code is slow to come says so, with a way out, and comes all the same', async () => {
  const places = { '/': { branch: 0 }, '/slow': { branch: 0 } };
  const router = new Router({ places, roots: ['/'] }, '/');
  // Gets its value only once the loader runs, which is when the slow page is first drawn. Calling
  // it before the first visit to '/slow' would fail.
  let arrive!: (screen: typeof Fragile) => void;
  const Screen = lazyScreen(() => new Promise<typeof Fragile>((resolve) => (arrive = resolve)));
  await render(
    <ProviderScope container={new Container()}>
      <RouterScope router={router}>
        <RouterView
          shell={({ children }) => children}
          screen={({ path }) => (
            <PageBoundary>{path === '/' ? <h1>Before</h1> : <Screen />}</PageBoundary>
          )}
        />
      </RouterScope>
    </ProviderScope>,
  );
  router.go('/slow');
  await expect.element(page.getByText('still loading')).toBeVisible();
  await page.getByRole('button', { name: 'Go home' }).click();
  await expect.element(page.getByRole('heading', { name: 'Before' })).toBeVisible();
  router.go('/slow');
  await expect.element(page.getByText('still loading')).toBeVisible();
  // Must come before arrive, since Fragile throws when it is drawn with the switch on.
  isBroken = false;
  arrive(Fragile);
  await expect.element(page.getByRole('heading', { name: 'Whole' })).toBeVisible();
  await expect.element(page.getByText('still loading')).not.toBeInTheDocument();
});

test('home is one press away', async () => {
  const router = new Router({ places: { '/': { branch: 0 } }, roots: ['/'] }, '/nowhere');
  await render(
    <ProviderScope container={new Container()}>
      <RouterScope router={router}>
        <PageBoundary>
          <Fragile />
        </PageBoundary>
      </RouterScope>
    </ProviderScope>,
  );
  await page.getByRole('button', { name: 'Go home' }).click();
  // The location is checked, not the screen: without a RouterView the broken page stays drawn
  // after the move.
  expect(router.location).toBe('/');
});
