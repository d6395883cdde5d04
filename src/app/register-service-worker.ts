import { clockProvider } from '../core/platform/clock';
import type { Container } from '../core/state/container';
import { keepFiles } from './keep-files';
import { OpenPage } from './open-page';
import { persistently } from './persistently';

/** Keeps the built application on the device. In the application for phones it is there already. */
export function registerServiceWorker(container: Container): void {
  if (!import.meta.env.PROD || globalThis.phone || !('serviceWorker' in navigator)) return;
  const workers = navigator.serviceWorker;
  const page = new OpenPage(workers, container);
  const registered = persistently(container.read(clockProvider), () => workers.register('/sw.js'));
  void registered.then((registration) => page.follow(registration));
  void keepFiles(workers, container);
}
