import { useCallback, useDeferredValue } from 'react';

import { useServerNow } from '../../core/account/server-now';
import { PagedListView } from '../../core/data/status/paged-list-view';
import { EmptyStateView, LoadingStateView } from '../../core/design/components/states';
import { notificationsIcon } from '../../core/design/icons/catalogue';
import { useRouter } from '../../core/router/context';
import { useNotifier, useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import type { InboxNotification } from './data/inbox-notification';
import { NotificationTile } from './notification-tile';
import { notificationsControllerProvider } from './notifications-controller';
import { pendingDeletes } from './pending-deletes';
import { relativeTimeLabel } from './relative-time';
import { useVisibleNotifications } from './visible-notifications';

import styles from './inbox.module.css';

export function NotificationList() {
  const t = useText();
  const unreadOnly = useWatch(notificationsControllerProvider, ({ query }) => query);
  return (
    <div className={styles.content}>
      <PagedListView
        of={notificationsControllerProvider}
        skeleton={<LoadingStateView label={t('Notifications', 'Notifikasi')} />}
        empty={<NothingHere unreadOnly={unreadOnly} />}
        more={{ automatic: true, label: t('Older notifications', 'Notifikasi lama') }}
      >
        {() => <Tiles />}
      </PagedListView>
    </div>
  );
}

function Tiles() {
  const t = useText();
  const now = useServerNow();
  const router = useRouter();
  const [{ query: unreadOnly, hasMore }, notifications] = useNotifier(
    notificationsControllerProvider,
  );
  // Older ones are drawn while the learner scrolls on.
  const visible = useDeferredValue(useVisibleNotifications());
  // Always the same functions, or every tile would be drawn again.
  const open = useCallback(
    ({ id, link }: InboxNotification) => {
      void notifications.markRead(id);
      if (link !== null) router.go(link);
    },
    [notifications, router],
  );
  const throwAway = useCallback((id: string) => notifications.deleteWithUndo(id), [notifications]);
  if (visible.length === 0) return !hasMore && <NothingHere unreadOnly={unreadOnly} />;
  return (
    <ul className={styles.list}>
      {visible.map((notification) => (
        <NotificationTile
          key={notification.id}
          notification={notification}
          age={t(relativeTimeLabel(notification.createdAt, now))}
          onOpen={open}
          onDelete={throwAway}
        />
      ))}
    </ul>
  );
}

function NothingHere({ unreadOnly }: { unreadOnly: boolean }) {
  const t = useText();
  const [, notifications] = useNotifier(notificationsControllerProvider);
  const leaving = useWatch(pendingDeletes);
  return unreadOnly ? (
    <EmptyStateView
      icon={notificationsIcon}
      title={t('No unread notifications', 'Tidak ada notifikasi yang belum dibaca')}
      body={
        notifications.hasOthers(leaving)
          ? t('Switch to All to see older ones.', 'Pindah ke Semua untuk melihat notifikasi lama.')
          : undefined
      }
    />
  ) : (
    <EmptyStateView
      icon={notificationsIcon}
      title={t('No notifications yet', 'Belum ada notifikasi')}
      body={t(
        'Friend requests, match results and replies to your feedback show up here.',
        'Permintaan teman, hasil pertandingan, dan balasan atas masukanmu muncul di sini.',
      )}
    />
  );
}
