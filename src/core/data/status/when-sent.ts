import { usePageShown } from '../../router/context';
import { useListen } from '../../state/react';
import type { Ref } from '../../state/ref';
import { syncStatus } from '../sync/providers';
import { waitingIn } from '../sync/sync-status';

/**
 * Runs when all changes that waited on this device have reached the server: it has news now. A covered
 * page rests, and asks for news when it is shown again.
 */
export function useWhenSent(run: () => void): void {
  const isShown = usePageShown();
  const told = (waiting: number, before: number) => {
    if (isShown && hasSentAll(waiting, before)) run();
  };
  useListen(syncStatus, told, waitingIn);
}

/** The same for a controller, also while its page is covered: it must not ask the server each time. */
export function whenSent(ref: Ref, run: () => void): void {
  const told = (waiting: number, before: number) => {
    if (hasSentAll(waiting, before)) run();
  };
  ref.listen(syncStatus, told, waitingIn);
}

const hasSentAll = (waiting: number, before: number): boolean => waiting === 0 && before > 0;
