import { useContext, useSyncExternalStore } from 'react';

import { CurrentRouter, outsidePages, Presence } from './context';
import { topPage } from './page';

/**
 * Whether nothing lies over this page: no other page, no sheet, no gate. What belongs to no page, such
 * as a celebration, lies over all of them.
 */
export function usePageInFront(): boolean {
  const router = useContext(CurrentRouter);
  const { id, shown } = useContext(Presence);
  const isTop = () =>
    !router ||
    id === outsidePages ||
    (!router.layers.coversPages && topPage(router.state)?.id === id);
  return useSyncExternalStore(router?.subscribe ?? never, isTop) && shown;
}

const never = () => () => {};
