import { onPause, onResume } from '../core/platform/lifecycle';
import { appLog } from '../core/platform/log';
import type { Container } from '../core/state/container';
import { appGateProvider } from './gate/decide';
import { routerProvider } from './shell/router';

/** After so long away (ms) nobody minds that the page begins anew. */
const longAway = 30 * 60_000;

/** Keeps the built application on the device. In the application for phones it is there already. */
export function registerServiceWorker(container: Container): void {
  if (!import.meta.env.PROD || globalThis.phone || !('serviceWorker' in navigator)) return;
  keepUpToDate(navigator.serviceWorker, container).catch((error: unknown) =>
    appLog.warning('No start without a connection', error),
  );
}

/**
 * A new version waits until the page is put aside, and the page for it until a long pause ends; but
 * nobody has to wait for it before a closed gate, or loses a session to it.
 */
async function keepUpToDate(workers: ServiceWorkerContainer, container: Container): Promise<void> {
  let isServed = workers.controller !== null;
  let isOutdated = false;
  workers.addEventListener('controllerchange', () => {
    isOutdated = isServed;
    isServed = true;
    if (isOutdated && isRefused(container)) location.reload();
  });
  // A part of this version may be gone by now.
  addEventListener('vite:preloadError', () => isOutdated && location.reload());

  const registration = await workers.register('/sw.js');
  const update = () => registration.waiting?.postMessage('update');
  let leftAt = Date.now();
  onPause(() => {
    leftAt = Date.now();
    update();
  });
  onResume(() => {
    const isBusy = container.read(routerProvider).isGuarded;
    if (isOutdated && Date.now() - leftAt > longAway && !isBusy) location.reload();
    else registration.update().catch(() => {}); // without a connection there is none
  });
  const giveWay = () => {
    if (!isRefused(container)) return;
    if (isOutdated) location.reload();
    else update();
  };
  giveWay();
  container.listen(appGateProvider, giveWay);
}

/** The server takes newer versions only. */
const isRefused = (container: Container) =>
  container.read(appGateProvider).is === 'GateUpdateRequired';
