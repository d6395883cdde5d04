import { useWatch } from '../../core/state/react';
import type { InboxNotification } from './data/inbox-notification';
import { notificationsControllerProvider } from './notifications-controller';
import { pendingDeletes } from './pending-deletes';

/** Without those that have just been thrown away. */
export function useVisibleNotifications(): readonly InboxNotification[] {
  const items = useWatch(notificationsControllerProvider, (list) => list.items);
  const leaving = useWatch(pendingDeletes);
  return leaving.size === 0 ? items : items.filter(({ id }) => !leaving.has(id));
}
