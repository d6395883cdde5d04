import { useContext, useSyncExternalStore } from 'react';

import { CurrentRouter, outsidePages, Presence } from './context';
import { topPage } from './page';

/**
 * Whether nothing lies over this page: no other page, no sheet, no gate. What belongs to no page, such
 * as a celebration, lies over all of them.
 */
export function usePageInFront(): boolean {
  const router = useContext(CurrentRouter);
  const { shown } = useContext(Presence);
  return useSyncExternalStore(router?.subscribe ?? never, useStillInFront()) && shown;
}

/** To ask the same when an answer has come: it must not pull the learner away from another page. */
export function useStillInFront(): () => boolean {
  const router = useContext(CurrentRouter);
  const { id } = useContext(Presence);
  return () =>
    !router ||
    id === outsidePages ||
    (!router.layers.coversPages && topPage(router.state)?.id === id);
}

const never = () => () => {};
