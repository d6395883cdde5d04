import { ForLearners } from '../../core/account/for-learners';
import { BackLink } from '../../core/design/components/back-link';
import { Button } from '../../core/design/components/button';
import { Note } from '../../core/design/components/note';
import { PageFrame, PageHeader } from '../../core/design/components/page-frame';
import { PullToRefresh } from '../../core/design/components/pull-to-refresh';
import { Segments } from '../../core/design/components/segments';
import { campaignIcon, doneAllIcon, notificationsIcon } from '../../core/design/icons/catalogue';
import { noticeProvider } from '../../core/design/overlay/notices';
import { to } from '../../core/places';
import { useNotifier, useScope, useWatch } from '../../core/state/react';
import { systemStatusControllerProvider } from '../../core/system/system-status';
import { counted } from '../../core/text/format';
import { both, useText } from '../../core/text/language';
import { isUnread } from './data/inbox-notification';
import { NotificationList } from './notification-list';
import { notificationsControllerProvider } from './notifications-controller';
import { useVisibleNotifications } from './visible-notifications';

import styles from './inbox.module.css';

export function NotificationsScreen() {
  const t = useText();
  return (
    <ForLearners
      icon={notificationsIcon}
      watermark="報"
      title={t('Notifications', 'Notifikasi')}
      invitation={t(
        'Sign in to see friend requests, match results and replies to your feedback.',
        'Masuk untuk melihat permintaan teman, hasil pertandingan, dan balasan atas masukanmu.',
      )}
    >
      <NotificationCentreScreen />
    </ForLearners>
  );
}

function NotificationCentreScreen() {
  const t = useText();
  const [, notifications] = useNotifier(notificationsControllerProvider);
  return (
    <PullToRefresh onRefresh={() => notifications.refresh()}>
      <PageFrame>
        <BackLink fallback={to('/')} />
        <PageHeader title={t('Notifications', 'Notifikasi')} trailing={<MarkAllReadButton />} />
        <SystemBannerList />
        <NotificationFilterBar />
        <NotificationList />
      </PageFrame>
    </PullToRefresh>
  );
}

function MarkAllReadButton() {
  const t = useText();
  const scope = useScope();
  const [, notifications] = useNotifier(notificationsControllerProvider);
  const hasUnread = useVisibleNotifications().some(isUnread);
  const markAllRead = async () => {
    const count = await notifications.markAllRead();
    if (count) scope.control(noticeProvider).show({ text: markedAsRead(count) });
  };
  return (
    <div className={styles.markAll}>
      <Button
        look="plain"
        icon={doneAllIcon}
        disabled={!hasUnread}
        onTap={() => void markAllRead()}
      >
        {t('Mark all read', 'Tandai semua dibaca')}
      </Button>
    </div>
  );
}

const markedAsRead = (count: number) =>
  both(`Marked ${counted(count, 'notification')} as read`, `${count} notifikasi ditandai dibaca`);

/** What the server tells everybody just now. */
function SystemBannerList() {
  const t = useText();
  const banners = useWatch(systemStatusControllerProvider, ({ status }) => status?.banners ?? []);
  const shown = banners.filter(({ title, body }) => title ?? body);
  return shown.map(({ id, title, body }) => (
    <div key={id} className={styles.banner}>
      <Note icon={campaignIcon} title={title ? t(title) : undefined}>
        {body && t(body)}
      </Note>
    </div>
  ));
}

function NotificationFilterBar() {
  const t = useText();
  const [{ query: unreadOnly }, notifications] = useNotifier(notificationsControllerProvider);
  return (
    <Segments
      label={t('Show', 'Tampilkan')}
      value={unreadOnly ? 'unread' : 'all'}
      options={[
        { value: 'all', label: t('All', 'Semua') },
        { value: 'unread', label: t('Unread', 'Belum dibaca') },
      ]}
      onSelect={(value) => notifications.setUnreadOnly(value === 'unread')}
    />
  );
}
