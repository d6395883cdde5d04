import { onPause, onResume } from '../core/platform/lifecycle';
import { appLog } from '../core/platform/log';

/** After so long away (ms) nobody minds that the page begins anew. */
const longAway = 30 * 60_000;

/** Keeps the built application on the device. */
export function registerServiceWorker(): void {
  if (!import.meta.env.PROD || !('serviceWorker' in navigator)) return;
  keepUpToDate(navigator.serviceWorker).catch((error: unknown) =>
    appLog.warning('No start without a connection', error),
  );
}

/** A new version waits until the page is put aside, and the page for it until a long pause ends. */
async function keepUpToDate(workers: ServiceWorkerContainer): Promise<void> {
  let isServed = workers.controller !== null;
  let isOutdated = false;
  workers.addEventListener('controllerchange', () => {
    isOutdated = isServed;
    isServed = true;
  });
  // A part of this version may be gone by now.
  addEventListener('vite:preloadError', () => isOutdated && location.reload());

  const registration = await workers.register('/sw.js');
  let leftAt = Date.now();
  onPause(() => {
    leftAt = Date.now();
    registration.waiting?.postMessage('update');
  });
  onResume(() => {
    if (isOutdated && Date.now() - leftAt > longAway) location.reload();
    else registration.update().catch(() => {}); // without a connection there is none
  });
}
