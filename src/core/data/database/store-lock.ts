/** How long another window may take to let go of the store. */
export const patience = 10_000;

/** Only one window can have the store's files open. Whoever wants them asks the others. */
export class StoreLock {
  isWantedElsewhere = false;
  private readonly windows = new BroadcastChannel('velunkora.store');
  private release: (() => void) | null = null;

  constructor(onWanted: () => void) {
    this.windows.addEventListener('message', () => {
      if (this.isWantedElsewhere) return;
      this.isWantedElsewhere = true;
      if (this.isHeld) onWanted();
    });
  }

  get isHeld(): boolean {
    return this.release !== null;
  }

  /** It ends with this worker at the latest, however that ends. */
  async take(): Promise<void> {
    const ask = () => this.windows.postMessage('wanted');
    // Again and again: a window may just be taking it, and not know yet that others wait.
    const asking = setInterval(ask, 100);
    ask();
    try {
      this.release = await new Promise((resolve, reject) => {
        const hold = () => new Promise<void>((release) => resolve(release));
        const signal = AbortSignal.timeout(patience);
        navigator.locks.request('velunkora.store', { signal }, hold).catch(reject);
      });
    } finally {
      clearInterval(asking);
    }
  }

  giveBack(): void {
    this.isWantedElsewhere = false;
    this.release?.();
    this.release = null;
  }
}
