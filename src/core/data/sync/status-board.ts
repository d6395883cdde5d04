import { deepEquals } from '../../records/equality';
import { SyncStatusSnapshot } from './sync-status';

type Changes = Parameters<SyncStatusSnapshot['copy']>[0];

/** Where everybody can read how far the engine is. */
export class StatusBoard {
  snapshot = new SyncStatusSnapshot({});
  private readonly listeners = new Set<(snapshot: SyncStatusSnapshot) => void>();

  /** Tells of every change. Returns the way to stop. */
  listen(told: (snapshot: SyncStatusSnapshot) => void): () => void {
    this.listeners.add(told);
    return () => void this.listeners.delete(told);
  }

  publish(changes: Changes): void {
    const next = this.snapshot.copy(changes);
    if (deepEquals(next, this.snapshot)) return;
    this.snapshot = next;
    for (const told of Array.from(this.listeners)) told(next);
  }

  close(): void {
    this.listeners.clear();
  }
}
