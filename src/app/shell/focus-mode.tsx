import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import { useOverlays } from '../../core/design/overlay/overlays';
import { Question } from '../../core/design/overlay/question';
import { to } from '../../core/places';
import type { BackHandlerRegistry } from '../../core/router/back-handlers';
import { useRouter } from '../../core/router/context';
import type { Router } from '../../core/router/router';
import { useText } from '../../core/text/language';
import { isSessionPath } from './paths';

/**
 * Whether the learner is in the middle of something. Then a back press asks first, and only once: the
 * page in its own way if it has one, else the shell.
 */
export function useFocusMode(registry: BackHandlerRegistry, path: string): boolean {
  const router = useRouter();
  const confirmLeaveSession = useConfirmLeaveSession();
  const hasEntries = useSyncExternalStore(registry.subscribe, () => registry.hasEntries);
  const focusModeActive = hasEntries || isSessionPath(path);
  const pressed = useEffectEvent(() => {
    if (!registry.dispatchBackPress()) void confirmLeaveSession();
  });
  useEffect(
    () => router.setGuard({ holds: () => focusModeActive, pressed: () => pressed() }),
    [router, focusModeActive],
  );
  return focusModeActive;
}

function useConfirmLeaveSession(): () => Promise<void> {
  const t = useText();
  const router = useRouter();
  const overlays = useOverlays();
  const copy = {
    title: t('Leave this session?', 'Keluar dari sesi ini?'),
    body: t(
      "Answers this session hasn't saved yet will be lost.",
      'Jawaban yang belum tersimpan di sesi ini akan hilang.',
    ),
    no: t('Keep going', 'Lanjut dulu'),
    yes: t('Leave', 'Keluar'),
  };
  return async () => {
    const leaves = await overlays.dialog<boolean>(copy.title, (close) => (
      <Question copy={copy} close={close} />
    ));
    if (leaves) shellBack(router);
  };
}

function shellBack(router: Router): void {
  if (router.canPop) router.pop();
  else router.go(to('/'));
}
