import { storageProblem } from '../core/data/database/provider';
import { clockProvider, type Clock } from '../core/platform/clock';
import {
  browserSavesData,
  currentConnection,
  onConnectionChange,
} from '../core/platform/connectivity';
import { onResume } from '../core/platform/lifecycle';
import { preferences } from '../core/preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../core/preferences/preferences';
import type { Duration } from '../core/records/time';
import type { Container } from '../core/state/container';
import { rememberFullDevice, wasFullLately } from './full-device';
import { persistently } from './persistently';
import { navSignedIn, routerProvider } from './shell/router';

/** Who still looks at the first page by then is staying. */
const longLook: Duration = 60_000;

/** By then the browser has ended a service worker that is still fetching. */
const longestWork: Duration = 5 * 60_000;

/**
 * Has the service worker keep the files of the application: at once those of the start and the first
 * lessons, all others for who uses it and has room.
 */
export async function keepFiles(
  workers: ServiceWorkerContainer,
  container: Container,
): Promise<void> {
  const clock = container.read(clockProvider);
  const hasComeBack = workers.controller !== null;
  container.listen(storageProblem, (problem) => {
    if (problem !== 'full') return;
    workers.controller?.postMessage('make room');
    rememberFullDevice(container);
  });
  const keep = (files: 'first' | 'all') =>
    persistently(clock, async () => {
      const registration = await workers.ready;
      const worker = registration.waiting ?? registration.active;
      const answer = await ask(worker, files, clock);
      if (answer === 'full') rememberFullDevice(container);
      if (answer !== 'missing') return;
      await registration.update(); // the server may have only the next version by now
      throw new Error('Files of the application are missing.');
    });
  await keep('first');
  await mayCost(container, clock, hasComeBack);
  if (!wasFullLately(container)) await keep('all');
}

type Answer = 'kept' | 'missing' | 'full';

/** Whether they are all there now. Those that have arrived are not fetched again. */
function ask(worker: ServiceWorker | null, keep: string, clock: Clock): Promise<Answer> {
  return new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    const end = (answer: Answer) => {
      port1.close();
      stopWaiting();
      resolve(answer);
    };
    const stopWaiting = clock.after(longestWork, () => end('missing'));
    port1.onmessage = ({ data }) => end(data as Answer);
    worker?.postMessage({ keep }, [port2]);
  });
}

/**
 * Until the application is worth a few megabytes: to somebody who signs in, opens a second page, stays
 * or comes back; over wifi always, and never while data is to be saved.
 */
function mayCost(container: Container, clock: Clock, hasComeBack: boolean): Promise<void> {
  const router = container.read(routerProvider);
  const end = clock.now() + longLook;
  const isUsed = () =>
    hasComeBack ||
    container.read(navSignedIn) ||
    router.trail.length > 1 ||
    (clock.now() >= end && document.visibilityState === 'visible');
  return new Promise((resolve) => {
    const check = () => {
      if (savesData(container) || !(isWifi() || isUsed())) return;
      for (const stop of stops) stop();
      resolve();
    };
    const stops = [
      container.listen(navSignedIn, check),
      container.listen(preferencesProvider, check),
      router.subscribe(check),
      onConnectionChange(check),
      onResume(check),
      clock.after(longLook, check),
    ];
    check();
  });
}

/** Many browsers do not tell, and then it may cost money. */
const isWifi = () => ['wifi', 'ethernet'].includes(currentConnection());

const savesData = (container: Container) =>
  browserSavesData() ||
  preferenceValueOf(container.read(preferencesProvider), preferences.dataSaver);
