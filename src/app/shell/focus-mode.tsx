import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import { useLeaveQuestion } from '../../core/design/overlay/ask';
import { to } from '../../core/places';
import type { BackHandlerRegistry } from '../../core/router/back-handlers';
import { useRouter } from '../../core/router/context';
import { pageInShell, type RouterState } from '../../core/router/page';
import type { Router } from '../../core/router/router';
import { isSessionPath } from './paths';

/**
 * Whether the learner is in the middle of something. Then a back press asks first, and only once: the
 * page in its own way if it has one, else the shell.
 */
export function useFocusMode(registry: BackHandlerRegistry, state: RouterState): boolean {
  const router = useRouter();
  const shown = pageInShell(state);
  const confirmLeaveSession = useLeaveQuestion();
  const hasEntries = useSyncExternalStore(registry.subscribe, () => registry.hasEntries);
  const focusModeActive = hasEntries || isSessionPath(shown?.path ?? '/');
  const leaveSession = async () => {
    if (await confirmLeaveSession()) shellBack(router);
  };
  const pressed = useEffectEvent(() => {
    if (!registry.dispatchBackPress()) void leaveSession();
  });
  // Where another page was opened and is still on its way, a press takes back that one.
  const isOnTop = useEffectEvent(() => pageInShell(router.state)?.id === shown?.id);
  useEffect(
    () => router.setGuard({ holds: () => focusModeActive && isOnTop(), pressed: () => pressed() }),
    [router, focusModeActive],
  );
  return focusModeActive;
}

const shellBack = (router: Router): void => router.popOrGo(to('/'));
