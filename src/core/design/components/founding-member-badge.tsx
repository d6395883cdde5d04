import type { Time } from '../../records/time';
import { useScope } from '../../state/react';
import { both, useText } from '../../text/language';
import { workspacePremiumIcon } from '../icons/catalogue';
import { Icon } from '../icons/icon';
import { noticeProvider } from '../overlay/notices';

import styles from './badges.module.css';

const launchEnd = Date.parse('2026-10-01T00:00:00.000Z');
const joinedEarly = both(
  "Joined during Velunkora's launch",
  'Bergabung saat Velunkora baru diluncurkan',
);

/** For those who came while Velunkora was new. */
export function FoundingMemberBadge({ joinedAt }: { joinedAt: Time | null }) {
  const t = useText();
  const scope = useScope();
  if (joinedAt === null || joinedAt > launchEnd) return null;
  return (
    <span
      className={styles.founding}
      title={t(joinedEarly)}
      // A long press: phones show no titles.
      onContextMenu={(event) => {
        event.preventDefault();
        scope.control(noticeProvider).show({ text: joinedEarly });
      }}
    >
      <Icon of={workspacePremiumIcon} size={12} label={t('Founding member', 'Anggota perintis')} />
    </span>
  );
}
