import { clockProvider } from '../core/platform/clock';
import { onPause, onResume } from '../core/platform/lifecycle';
import type { Container } from '../core/state/container';
import { appGateProvider } from './gate/decide';
import { keepFiles } from './keep-files';
import { persistently } from './persistently';
import { routerProvider } from './shell/router';

/** After so long away (ms) nobody minds that the page begins anew. */
const longAway = 30 * 60_000;

/** Keeps the built application on the device. In the application for phones it is there already. */
export function registerServiceWorker(container: Container): void {
  if (!import.meta.env.PROD || globalThis.phone || !('serviceWorker' in navigator)) return;
  const workers = navigator.serviceWorker;
  void keepUpToDate(workers, container);
  void keepFiles(workers, container);
}

/**
 * A new version waits until the page is put aside, and the page for it until a long pause ends; but
 * nobody has to wait for it before a closed gate or a part that has gone, or loses a session to it.
 */
async function keepUpToDate(workers: ServiceWorkerContainer, container: Container): Promise<void> {
  let isServed = workers.controller !== null;
  let isOutdated = false;
  let lacksPart = false;
  const isStuck = () => lacksPart || isRefused(container);
  workers.addEventListener('controllerchange', () => {
    isOutdated = isServed;
    isServed = true;
    if (isOutdated && isStuck()) location.reload();
  });

  const registration = await persistently(container.read(clockProvider), () =>
    workers.register('/sw.js'),
  );
  const update = () => registration.waiting?.postMessage('update');
  const giveWay = () => {
    if (!isStuck()) return;
    if (isOutdated) location.reload();
    else update();
  };
  registration.addEventListener('updatefound', () =>
    registration.installing?.addEventListener('statechange', giveWay),
  );
  giveWay();
  container.listen(appGateProvider, giveWay);

  const lookForNext = () => registration.update().catch(() => {}); // without a connection there is none
  // A part that was never fetched is gone from the server once there is a next version.
  const missPart = async () => {
    await lookForNext();
    lacksPart = isOutdated || Boolean(registration.installing ?? registration.waiting);
    giveWay();
  };
  addEventListener('vite:preloadError', () => void missPart());

  let leftAt = Date.now();
  onPause(() => {
    leftAt = Date.now();
    update();
  });
  onResume(() => {
    const isBusy = container.read(routerProvider).isGuarded;
    if (isOutdated && Date.now() - leftAt > longAway && !isBusy) location.reload();
    else void lookForNext();
  });
}

/** The server takes newer versions only. */
const isRefused = (container: Container) =>
  container.read(appGateProvider).is === 'GateUpdateRequired';
