import { provider } from '../state/provider';
import { onResume } from './lifecycle';
import { appLog } from './log';

type RequestLock = () => Promise<Pick<WakeLockSentinel, 'release'>>;

/** Keeps the screen on as long as somebody holds it. A device that cannot do so goes on as it is. */
export class ScreenAwake {
  private holds = 0;
  private lock: ReturnType<RequestLock> | null = null;

  constructor(private readonly request: RequestLock = () => navigator.wakeLock.request('screen')) {}

  hold(): void {
    this.holds++;
    if (this.holds === 1) this.turnOn();
  }

  release(): void {
    if (this.holds === 0) return;
    this.holds--;
    if (this.holds === 0) this.turnOff();
  }

  /** The browser lets go when the page is put aside. */
  renew(): void {
    if (this.holds > 0) this.turnOn();
  }

  private turnOn(): void {
    this.turnOff();
    this.lock = new Promise((resolve) => resolve(this.request()));
    this.lock.catch((error: unknown) => appLog.fine(`the screen may go dark. ${String(error)}`));
  }

  private turnOff(): void {
    this.lock?.then((lock) => lock.release()).catch(() => {});
    this.lock = null;
  }
}

export const screenAwakeProvider = provider('screenAwake', (ref) => {
  const awake = new ScreenAwake();
  ref.onDispose(onResume(() => awake.renew()));
  return awake;
});
