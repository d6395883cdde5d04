/*
 * Hands out named turns, one window at a time for each name. A request joins the waiting list, and
 * the first in line for a free name begins; finishing the run or ending the window frees the name
 * for the next.
 */
import type { TakeTurn } from '../../core/platform/turns';

interface Waiting {
  readonly name: string;
  readonly window: object;
  readonly begin: () => void;
}

/** The browser's locks: they end with their window, and the next one has its turn. */
export class SimulatedTurns {
  private readonly held = new Map<string, object>();
  private readonly ended = new WeakSet<object>();
  private waiting: readonly Waiting[] = [];

  of(window: object): TakeTurn {
    return async (name, run) => {
      await new Promise<void>((begin) => {
        if (this.ended.has(window)) return;
        this.waiting = [...this.waiting, { name, window, begin }];
        this.next(name);
      });
      try {
        return await run();
      } finally {
        // If the window ended during its run, the name may already belong to another, whose turn
        // must not be released here.
        if (this.held.get(name) === window) this.release(name);
      }
    };
  }

  end(window: object): void {
    this.ended.add(window);
    // Goes before the releases, which could otherwise hand a turn to the ended window.
    this.waiting = this.waiting.filter((one) => one.window !== window);
    const own = [...this.held].filter(([, holder]) => holder === window);
    for (const [name] of own) this.release(name);
  }

  private release(name: string): void {
    this.held.delete(name);
    this.next(name);
  }

  private next(name: string): void {
    const next = this.waiting.find((one) => one.name === name);
    if (!next || this.held.has(name)) return;
    this.waiting = this.waiting.filter((one) => one !== next);
    this.held.set(name, next.window);
    next.begin();
  }
}
