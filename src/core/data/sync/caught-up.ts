import type { Ref } from '../../state/ref';
import { syncStatus } from './providers';
import type { SyncStatusSnapshot } from './sync-status';

/**
 * Runs when the server has heard of what could not be sent at once, perhaps by an earlier run of the
 * application: what it told until then has to be read again.
 */
export function whenCaughtUp(ref: Ref, run: () => void): void {
  const told = (isBehind: boolean | null, before: boolean | null) => {
    if (before && isBehind === false) run();
  };
  ref.listen(syncStatus, told, isServerBehind);
}

/** Null once the learner has left. */
const isServerBehind = (status: SyncStatusSnapshot | null): boolean | null =>
  status && status.isServerBehind;
