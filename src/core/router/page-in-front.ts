import { useContext, useSyncExternalStore } from 'react';

import { Presence, useRouter } from './context';
import { topPage } from './page';

/** Whether nothing lies over this page: no other page, no sheet, no gate. */
export function usePageInFront(): boolean {
  const router = useRouter();
  const { id, shown } = useContext(Presence);
  const isTop = () => !router.layers.coversPages && topPage(router.state)?.id === id;
  return useSyncExternalStore(router.subscribe, isTop) && shown;
}
