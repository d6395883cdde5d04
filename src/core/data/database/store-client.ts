import { relayLogRecord } from '../../platform/log';
import type { Store } from './operations';
import { StorageError, type StorageFailure, type StorageProblem } from './storage-error';
import type { Call, Message } from './worker';

interface Waiting {
  readonly resolve: (value: unknown) => void;
  readonly reject: (error: StorageError) => void;
}

/**
 * A page's way to the store. Only one window can have the file open, so it goes to whoever uses it: the
 * first call starts a worker, which waits for the file. When another window asks for the file, the
 * worker ends between two calls, and the next call starts a new one.
 */
export class StoreClient {
  readonly store = new Proxy({} as Store, {
    // Else a promise that gives the store would take it for another promise.
    get: (_, name) =>
      name === 'then'
        ? undefined
        : (...values: readonly unknown[]) => this.call(String(name), values),
  });
  private readonly windows = new BroadcastChannel('velunkora.store');
  private readonly waiting = new Map<number, Waiting>();
  private worker: Worker | null = null;
  private asking: ReturnType<typeof setInterval> | undefined;
  private isWantedElsewhere = false;
  private calls = 0;

  constructor(
    private readonly startWorker: () => Worker,
    private readonly report: (problem: StorageProblem | null) => void,
  ) {
    this.windows.addEventListener('message', this.letGo);
    // A window that is put to sleep could not answer another one.
    document.addEventListener('freeze', this.letGo);
  }

  close(): void {
    document.removeEventListener('freeze', this.letGo);
    this.letGo();
    this.windows.close();
  }

  private readonly letGo = (): void => {
    this.isWantedElsewhere = true;
    this.leaveWhenIdle();
  };

  private leaveWhenIdle(): void {
    if (!this.isWantedElsewhere || this.waiting.size > 0) return;
    this.worker?.postMessage('leave' satisfies Call);
    this.worker = null;
  }

  private call(name: string, values: readonly unknown[]): Promise<unknown> {
    return new Promise((resolve, reject) => {
      this.worker ??= this.start();
      const id = ++this.calls;
      this.worker.postMessage({ id, name, values } satisfies Call);
      this.waiting.set(id, { resolve, reject });
    });
  }

  private start(): Worker {
    const worker = this.startWorker();
    worker.addEventListener('message', ({ data }: MessageEvent<Message>) => this.receive(data));
    worker.addEventListener('error', ({ message }) => {
      if (worker === this.worker) this.giveUp({ problem: 'failed', text: message });
    });
    this.isWantedElsewhere = false;
    // Again and again: a window may just be starting a worker, and not know yet that it will wait.
    this.asking = setInterval(() => this.windows.postMessage('wanted'), 100);
    this.windows.postMessage('wanted');
    return worker;
  }

  private receive(message: Message): void {
    if (message.is === 'log') return relayLogRecord(message.record);
    clearInterval(this.asking);
    if (message.is === 'end') return this.giveUp(message.failure);
    const call = this.waiting.get(message.id);
    this.waiting.delete(message.id);
    if (message.is === 'answer') {
      this.report(null);
      call?.resolve(message.value);
    } else {
      this.report(message.failure.problem);
      call?.reject(new StorageError(message.failure));
    }
    this.leaveWhenIdle();
  }

  /** The worker has come to nothing. The next call tries with a new one. */
  private giveUp(failure: StorageFailure): void {
    clearInterval(this.asking);
    this.worker?.terminate();
    this.worker = null;
    this.report(failure.problem);
    const calls = Array.from(this.waiting.values());
    this.waiting.clear();
    for (const { reject } of calls) reject(new StorageError(failure));
  }
}
