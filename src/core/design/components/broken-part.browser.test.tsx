import { Suspense, type ComponentType } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { MemoryStorage } from '../../platform/memory-storage';
import { Prefs, prefsProvider } from '../../platform/prefs';
import { lazyScreen } from '../../router/lazy-screen';
import { Container } from '../../state/container';
import { override } from '../../state/provider';
import { ProviderScope } from '../../state/react';
import { both, type Both } from '../../text/language';
import { activeTourProvider } from '../../tours/active-tour';
import { TourHost } from '../../tours/tour-host';
import { spectacleProvider } from '../celebrations/spectacle-controller';
import { SpectacleHost } from '../celebrations/spectacle-host';
import { NoticeHost, noticeProvider } from '../overlay/notices';
import { PartBoundary } from './broken-part';

const Broken = () => {
  throw new Error('This test breaks a part.');
};
const Missing = lazyScreen<object>(() => Promise.reject(new Error('No line.')));

const notice = page.getByText('This part could not be shown.');

const show = (Part: ComponentType, isOptional: boolean) =>
  render(
    <PartBoundary>
      <h1>Home</h1>
      <PartBoundary isOptional={isOptional}>
        <Suspense fallback="On its way">
          <Part />
        </Suspense>
      </PartBoundary>
    </PartBoundary>,
  );

beforeEach(() => {
  vi.restoreAllMocks();
  vi.spyOn(console, 'error').mockImplementation(() => {}); // React tells of the fault as well
});

test('a part that fails says so where it stands', async () => {
  await show(Broken, false);
  await expect.element(notice).toBeVisible();
  await expect.element(page.getByRole('heading', { name: 'Home' })).toBeVisible();
});

test.each([
  ['fails', Broken],
  ['does not arrive', Missing],
])('an ornament that %s is not missed', async (_, Part) => {
  await show(Part, true);
  await expect.element(page.getByText('On its way')).not.toBeInTheDocument();
  await expect.element(page.getByRole('heading', { name: 'Home' })).toBeVisible();
  await expect.element(notice).not.toBeInTheDocument();
});

const scope = new Container([override(prefsProvider, () => new Prefs(new MemoryStorage()))]);
const popovers = () => vi.spyOn(HTMLElement.prototype, 'showPopover');
const modals = () => vi.spyOn(HTMLDialogElement.prototype, 'showModal');
const tell = (text: Both) => scope.control(noticeProvider).show({ text });
const celebrate = (title: Both) =>
  scope.control(spectacleProvider).showSpectacle({ kind: 'levelUp', title });
const guide = () => scope.control(activeTourProvider).startTour('welcome');

test.each([
  ['notice', popovers, tell, 'Second'],
  ['celebration', popovers, celebrate, 'Second'],
  ['tour', modals, guide, 'Welcome to Velunkora'],
])('a %s that fails costs only itself, and the next one comes', async (_, open, show, words) => {
  const opened = open().mockImplementationOnce(() => {
    throw new Error('This test breaks what stands above all pages.');
  });
  await render(
    <ProviderScope container={scope}>
      <h1>Home</h1>
      <TourHost />
      <SpectacleHost particleLimit={0} />
      <NoticeHost />
    </ProviderScope>,
  );
  show(both('First', 'Pertama'));
  await expect.poll(() => opened.mock.calls).toHaveLength(1);
  await expect.element(page.getByRole('heading', { name: 'Home' })).toBeVisible();
  show(both('Second', 'Kedua'));
  await expect.element(page.getByText(words)).toBeVisible();
});
