import { relayLogRecord } from '../../platform/log';
import type { Store } from './operations';
import { StorageError, type StorageFailure, type StorageProblem } from './storage-error';
import type { Call, Message } from './worker';

interface Waiting {
  readonly call: Call;
  readonly resolve: (value: unknown) => void;
  readonly reject: (error: StorageError) => void;
}

/**
 * A page's way to the store. The first call starts a worker. Only one window can have the file open, so
 * the workers hand it to each other (see there).
 */
export class StoreClient {
  readonly store = new Proxy({} as Store, {
    // Else a promise that gives the store would take it for another promise.
    get: (_, name) =>
      name === 'then'
        ? undefined
        : (...values: readonly unknown[]) => this.call(String(name), values),
  });
  private readonly waiting = new Map<number, Waiting>();
  private worker: Worker | null = null;
  /** Whether the worker has answered since it was started or sent to sleep. */
  private isOpen = false;
  private calls = 0;

  constructor(
    private readonly startWorker: () => Worker,
    private readonly report: (problem: StorageProblem | null) => void,
  ) {
    document.addEventListener('freeze', this.sleep);
    addEventListener('visibilitychange', this.rest);
    addEventListener('pagehide', this.leave);
  }

  /** Starts the worker before the first call, so that its code is there by then. */
  readonly fetchCode = (): void => {
    this.worker ??= this.start();
  };

  close(): void {
    document.removeEventListener('freeze', this.sleep);
    removeEventListener('visibilitychange', this.rest);
    removeEventListener('pagehide', this.leave);
    this.worker?.postMessage('end' satisfies Call);
    this.worker = null;
  }

  /** While its window sleeps, a worker could not hand the file to another one. */
  private readonly sleep = (): void => {
    this.worker?.postMessage('sleep' satisfies Call);
    this.isOpen = false;
  };

  /**
   * Where no page is told that it falls asleep, as in Safari, it may do so whenever it is out of sight. The
   * window hears of that last, behind what is still saved at that moment.
   */
  private readonly rest = (): void => {
    if (document.hidden && !('onfreeze' in document)) this.sleep();
  };

  /** Who falls asleep while it opens the store would keep it from every other page: it ends, and begins anew. */
  private readonly leave = ({ persisted }: PageTransitionEvent): void => {
    if (!persisted || this.isOpen || this.waiting.size === 0 || 'onfreeze' in document) return;
    this.worker?.terminate();
    addEventListener('pageshow', this.comeBack, { once: true });
  };

  private readonly comeBack = (): void => {
    this.worker = this.start();
    for (const { call } of this.waiting.values()) this.worker.postMessage(call);
  };

  private call(name: string, values: readonly unknown[]): Promise<unknown> {
    return new Promise((resolve, reject) => {
      this.worker ??= this.start();
      const id = ++this.calls;
      const call: Call = { id, name, values };
      this.worker.postMessage(call);
      this.waiting.set(id, { call, resolve, reject });
    });
  }

  private start(): Worker {
    const worker = this.startWorker();
    this.isOpen = false;
    const giveUp = (failure: StorageFailure) => {
      worker.terminate();
      if (worker === this.worker) this.giveUp(failure);
    };
    worker.addEventListener('message', ({ data }: MessageEvent<Message>) => {
      if (data.is === 'end') giveUp(data.failure);
      else this.receive(data);
    });
    // Without a message its code has not come, and nothing of it has run.
    worker.addEventListener('error', ({ message: text = '' }: Partial<ErrorEvent>) =>
      giveUp({ problem: text ? 'failed' : 'absent', text }),
    );
    return worker;
  }

  private receive(message: Exclude<Message, { readonly is: 'end' }>): void {
    if (message.is === 'log') return relayLogRecord(message.record);
    this.isOpen = true;
    const call = this.waiting.get(message.id);
    this.waiting.delete(message.id);
    if (this.waiting.size === 0) this.rest();
    if (message.is === 'answer') {
      this.report(null);
      call?.resolve(message.value);
    } else {
      this.report(message.failure.problem);
      call?.reject(new StorageError(message.failure));
    }
  }

  /** The worker has come to nothing. The next call tries with a new one. */
  private giveUp(failure: StorageFailure): void {
    this.worker = null;
    if (this.calls > 0) this.report(failure.problem); // else only its code was fetched, and is fetched again
    const calls = Array.from(this.waiting.values());
    this.waiting.clear();
    for (const { reject } of calls) reject(new StorageError(failure));
  }
}
