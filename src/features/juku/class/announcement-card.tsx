import type { ReactNode } from 'react';

import { Card } from '../../../core/design/components/card';
import { MixedText } from '../../../core/design/components/mixed-text';
import { PersonAvatar } from '../../../core/design/components/person-row';
import { keepIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { deletedAccount } from '../../../core/text/deleted-account';
import { shortDate } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import type { ClassAnnouncement } from '../data/classroom';

import styles from './class.module.css';

/** What a Sensei has told the whole class; a pinned one is the paper one. */
export function AnnouncementCard({
  announcement: { pinned, createdAt, body, authorName },
  action,
}: {
  announcement: ClassAnnouncement;
  /** Such as the way to report it. */
  action?: ReactNode;
}) {
  const t = useText();
  const locale = useUiLocale();
  const displayName = authorName || t(deletedAccount);
  return (
    <Card paper={pinned} edge={pinned ? 'accent' : undefined}>
      <div className={styles.announcement}>
        <div className={styles.when}>
          {pinned && (
            <span className={styles.pinned}>
              <Icon of={keepIcon} size={18} />
              {t('Pinned', 'Disematkan')}
            </span>
          )}
          <span>{shortDate(createdAt, locale)}</span>
          {action && <span className={styles.action}>{action}</span>}
        </div>
        <p className={styles.body}>
          <MixedText text={body} />
        </p>
        <p className={styles.author}>
          <PersonAvatar person={{ displayName, avatarUrl: null }} size={24} />
          {displayName}
        </p>
      </div>
    </Card>
  );
}
