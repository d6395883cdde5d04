import { usePageShown } from '../../router/context';
import { useListen } from '../../state/react';
import type { Ref } from '../../state/ref';
import { syncStatus } from './providers';
import { waitingIn, type SyncStatusSnapshot } from './sync-status';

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

/**
 * Runs after each change that has reached the server, also the quick ones, once no other is on its way. For
 * what a controller knows by itself: it must not ask the server each time.
 */
export function whenSent(ref: Ref, run: () => void): void {
  ref.listen(syncStatus, (...waiting) => hasSentAll(...waiting) && run(), waitingIn);
}

/**
 * The same for a page that learners come to straight from their work: it may have been read while the end of
 * that was still on its way. A covered page rests, and asks for news when it is shown again.
 */
export function useWhenSent(run: () => void): void {
  const isShown = usePageShown();
  useListen(syncStatus, (...waiting) => isShown && hasSentAll(...waiting) && run(), waitingIn);
}

const hasSentAll = (waiting: number, before: number): boolean => waiting === 0 && before > 0;
