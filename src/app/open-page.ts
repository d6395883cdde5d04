import { clockProvider } from '../core/platform/clock';
import { onPause, onResume } from '../core/platform/lifecycle';
import type { Duration, Time } from '../core/records/time';
import type { Container } from '../core/state/container';
import { appGateProvider } from './gate/decide';
import { routerProvider } from './shell/router';

/** After so long away nobody minds that the page begins anew. */
const longAway: Duration = 30 * 60_000;

/**
 * A page that is left for another of the application has ended by then. That one would get nothing, were
 * its version to change while it loads.
 */
const untilAside: Duration = 1000;

/**
 * A new version waits until the page is put aside, and the page for it until a long pause ends; but
 * nobody has to wait for it before a closed gate or a part that has gone, or loses a session to it.
 */
export class OpenPage {
  private registration: ServiceWorkerRegistration | null = null;
  private isServed: boolean;
  private isOutdated = false;
  private lacksPart = false;
  private leftAt: Time;
  private stay = () => {};

  constructor(
    workers: ServiceWorkerContainer,
    private readonly container: Container,
  ) {
    this.isServed = workers.controller !== null;
    this.leftAt = this.now;
    workers.addEventListener('controllerchange', this.changeHands);
    addEventListener('vite:preloadError', () => void this.missPart());
    container.listen(appGateProvider, this.giveWay);
    onPause(this.leave);
    onResume(this.comeBack);
  }

  follow(registration: ServiceWorkerRegistration): void {
    this.registration = registration;
    registration.addEventListener('updatefound', () =>
      registration.installing?.addEventListener('statechange', this.giveWay),
    );
    this.giveWay();
  }

  private readonly changeHands = (): void => {
    this.isOutdated = this.isServed;
    this.isServed = true;
    if (this.isOutdated) this.giveWay();
  };

  private readonly giveWay = (): void => {
    if (!this.lacksPart && !this.isRefused) return;
    if (this.isOutdated) location.reload();
    else this.beginNext();
  };

  private readonly leave = (): void => {
    this.leftAt = this.now;
    this.stay();
    this.stay = this.container.read(clockProvider).after(untilAside, () => this.beginNext());
  };

  private readonly comeBack = (): void => {
    this.stay();
    const isBusy = this.container.read(routerProvider).isGuarded;
    if (this.isOutdated && this.now - this.leftAt > longAway && !isBusy) location.reload();
    else void this.lookForNext();
  };

  /** What was never fetched is gone from the server once there is a next version. */
  private async missPart(): Promise<void> {
    if (!this.isOutdated) await this.lookForNext();
    const { installing, waiting } = this.registration ?? {};
    this.lacksPart = this.isOutdated || Boolean(installing ?? waiting);
    this.giveWay();
  }

  /** The server takes newer versions only. */
  private get isRefused(): boolean {
    return this.container.read(appGateProvider).is === 'GateUpdateRequired';
  }

  private get now(): Time {
    return this.container.read(clockProvider).now();
  }

  private beginNext(): void {
    this.registration?.waiting?.postMessage('update');
  }

  private async lookForNext(): Promise<void> {
    await this.registration?.update().catch(() => {}); // without a connection there is none
  }
}
