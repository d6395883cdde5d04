import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import { useLeaveQuestion } from '../../core/design/overlay/ask';
import { to } from '../../core/places';
import type { BackHandlerRegistry } from '../../core/router/back-handlers';
import { useRouter } from '../../core/router/context';
import type { Router } from '../../core/router/router';
import { isSessionPath } from './paths';

/**
 * Whether the learner is in the middle of something. Then a back press asks first, and only once: the
 * page in its own way if it has one, else the shell.
 */
export function useFocusMode(registry: BackHandlerRegistry, path: string): boolean {
  const router = useRouter();
  const confirmLeaveSession = useLeaveQuestion();
  const hasEntries = useSyncExternalStore(registry.subscribe, () => registry.hasEntries);
  const focusModeActive = hasEntries || isSessionPath(path);
  const leaveSession = async () => {
    if (await confirmLeaveSession()) shellBack(router);
  };
  const pressed = useEffectEvent(() => {
    if (!registry.dispatchBackPress()) void leaveSession();
  });
  useEffect(
    () => router.setGuard({ holds: () => focusModeActive, pressed: () => pressed() }),
    [router, focusModeActive],
  );
  return focusModeActive;
}

const shellBack = (router: Router): void => router.popOrGo(to('/'));
