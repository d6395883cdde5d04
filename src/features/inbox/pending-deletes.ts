import { provider } from '../../core/account/provider';
import { controller, Notifier } from '../../core/state/notifier';

class PendingDeletes extends Notifier<ReadonlySet<string>> {
  build = (): ReadonlySet<string> => new Set();

  add(id: string): void {
    this.state = new Set([...this.state, id]);
  }

  remove(id: string): void {
    this.state = new Set([...this.state].filter((one) => one !== id));
  }
}

/** Thrown away and out of sight, while it can still be taken back. */
export const pendingDeletes = provider(
  'pendingDeletes',
  controller(() => new PendingDeletes()),
  { auto: true },
);
