import { Pressable } from '../../core/design/components/pressable';
import { notificationsIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { unreadProvider } from './unread';

import styles from './inbox-bell.module.css';

const most = 99;

/** The way to the inbox, and how much in it is unread. */
export function InboxBell() {
  const t = useText();
  const router = useRouter();
  const count = useWatch(unreadProvider, (unread) => unread.count);
  const name = t('Notifications', 'Notifikasi');
  return (
    <Pressable
      className={styles.bell}
      aria-label={
        count === 0 ? name : t(`${name}, ${count} unread`, `${name}, ${count} belum dibaca`)
      }
      onTap={() => router.go(to('/notifications'))}
    >
      <Icon of={notificationsIcon} size={24} />
      {count > 0 && <span className={styles.count}>{count > most ? `${most}+` : count}</span>}
    </Pressable>
  );
}
