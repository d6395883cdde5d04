import { memo } from 'react';

import { IconButton } from '../../core/design/components/button';
import { classes } from '../../core/design/components/classes';
import { MixedText } from '../../core/design/components/mixed-text';
import { Pressable } from '../../core/design/components/pressable';
import { SwipeRow } from '../../core/design/components/swipe-row';
import {
  campaignIcon,
  deleteIcon,
  forumIcon,
  groupIcon,
  militaryTechIcon,
  gavelIcon,
  notificationsIcon,
  scheduleIcon,
  schoolIcon,
  shieldMoonIcon,
  sportsEsportsIcon,
  trophyIcon,
} from '../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../core/design/icons/icon';
import type { NotificationKind } from '../../core/models/notification-kind';
import { useText } from '../../core/text/language';
import { notificationKindLabel } from '../../core/text/notification-labels';
import { isUnread, type InboxNotification } from './data/inbox-notification';
import { notificationWeightLabel, notificationWeightOf } from './notification-weight';

import styles from './inbox.module.css';

const icons: Readonly<Record<NotificationKind, IconSource>> = {
  adminAction: gavelIcon,
  broadcast: campaignIcon,
  achievement: militaryTechIcon,
  classroom: schoolIcon,
  studyReminder: scheduleIcon,
  feedbackReply: forumIcon,
  matchResult: sportsEsportsIcon,
  tournament: trophyIcon,
  social: groupIcon,
  system: shieldMoonIcon,
  unknown: notificationsIcon,
};

interface NotificationTileProps {
  readonly notification: InboxNotification;
  /** How long ago it came. */
  readonly age: string;
  readonly onOpen: (notification: InboxNotification) => void;
  readonly onDelete: (id: string) => void;
}

/** Something the learner was told. It opens its page, and is thrown away by pushing it aside. */
export const NotificationTile = memo(
  ({ notification, age, onOpen, onDelete }: NotificationTileProps) => {
    const t = useText();
    const { id, kind, title, body } = notification;
    const unread = isUnread(notification);
    const throwAway = () => onDelete(id);
    return (
      <li className={styles.item}>
        <SwipeRow tone="danger" behind={<Icon of={deleteIcon} size={28} />} onSwipe={throwAway}>
          <div className={classes(styles.tile, unread && styles.unread)}>
            <Pressable className={styles.open} onTap={() => onOpen(notification)}>
              <KindAvatar kind={kind} />
              <span className={styles.texts}>
                <span className={styles.title}>{t(title)}</span>
                {body && (
                  <span className={styles.body}>
                    <MixedText text={t(body)} />
                  </span>
                )}
                <span className={styles.meta}>
                  <span>{t(notificationKindLabel(kind))}</span>
                  <span aria-hidden="true">•</span>
                  <span>{age}</span>
                </span>
              </span>
              {unread && (
                <span className={styles.dot}>
                  <span className="visually-hidden">{t('Unread', 'Belum dibaca')}</span>
                </span>
              )}
            </Pressable>
            <span className={styles.delete}>
              <IconButton
                icon={deleteIcon}
                size={20}
                label={t('Delete notification', 'Hapus notifikasi')}
                aria-description={t(title)}
                onTap={throwAway}
              />
            </span>
          </div>
        </SwipeRow>
      </li>
    );
  },
);

function KindAvatar({ kind }: { kind: NotificationKind }) {
  const t = useText();
  const weight = notificationWeightOf(kind);
  const label = `${t(notificationWeightLabel(weight))}, ${t(notificationKindLabel(kind))}`;
  return (
    <span className={classes(styles.avatar, styles[weight])}>
      <span className="visually-hidden">{label}</span>
      <Icon of={icons[kind]} size={18} />
    </span>
  );
}
