import { onPause } from '../core/platform/lifecycle';
import { appLog } from '../core/platform/log';

/** Keeps the built application on the device. A new version waits until this one is put aside. */
export function registerServiceWorker(): void {
  if (!import.meta.env.PROD || !('serviceWorker' in navigator)) return;
  const registering = navigator.serviceWorker.register('/sw.js');
  registering.catch((error: unknown) => appLog.warning('No start without a connection', error));
  onPause(() => {
    void navigator.serviceWorker
      .getRegistration()
      .then((registration) => registration?.waiting?.postMessage('update'));
  });
}
