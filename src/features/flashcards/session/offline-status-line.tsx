import { cloudOffIcon, scheduleSendIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { isOffline } from '../../../core/platform/online';
import { useWatch } from '../../../core/state/react';
import { counted, formatCount } from '../../../core/text/format';
import { both, useText } from '../../../core/text/language';

import styles from './session.module.css';

/** One line about what the learner does without a connection. On a slow line there is nothing to say. */
export function OfflineStatusLine({
  queuedCount,
  isFromCache = false,
  mirrorIsEmpty = false,
}: {
  queuedCount: number;
  isFromCache?: boolean;
  mirrorIsEmpty?: boolean;
}) {
  const t = useText();
  const offline = useWatch(isOffline);
  if (!mirrorIsEmpty && !(offline && (queuedCount > 0 || isFromCache))) return null;
  const isWaiting = !mirrorIsEmpty && queuedCount > 0;
  const text = mirrorIsEmpty
    ? t(offline ? missingOffline : missingOnline)
    : isWaiting
      ? t(
          `${counted(queuedCount, 'review is', 'reviews are')} waiting for a connection`,
          `${formatCount(queuedCount, 'id')} review menunggu koneksi`,
        )
      : t(
          'Working from what is stored on this device.',
          'Sedang memakai data yang tersimpan di perangkat ini.',
        );
  return (
    <p className={styles.status}>
      <Icon of={isWaiting ? scheduleSendIcon : cloudOffIcon} size={16} />
      {text}
    </p>
  );
}

const missingOffline = both(
  "Your cards haven't reached this device yet. Go online once and they'll stay here.",
  'Kartumu belum sampai ke perangkat ini. Sambungkan ke internet sekali, setelah itu kartunya tersimpan di sini.',
);
const missingOnline = both(
  "Your cards haven't reached this device yet. Try again in a moment.",
  'Kartumu belum sampai ke perangkat ini. Coba beberapa saat lagi.',
);
