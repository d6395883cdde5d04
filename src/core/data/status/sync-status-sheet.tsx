import {
  cloudDoneIcon,
  downloadingIcon,
  scheduleSendIcon,
  syncIcon,
  warningIcon,
} from '../../design/icons/catalogue';
import { Icon } from '../../design/icons/icon';
import { useAsk } from '../../design/overlay/ask';
import { useScope, useWatch } from '../../state/react';
import { clockTime, monthDay } from '../../text/format';
import { useText, useUiLocale } from '../../text/language';
import { syncStatus } from '../sync/providers';
import { syncStatusOf } from '../sync/sync-status';
import { failedWork, lateWork, throwAway } from '../sync/waiting-work';
import { FailedWritesList } from './failed-writes-list';
import { QueuedWritesList } from './queued-writes-list';
import { statusTextOf } from './status-copy';

import styles from './sync-status-sheet.module.css';

const icons = {
  failed: warningIcon,
  sending: syncIcon,
  late: scheduleSendIcon,
  pending: scheduleSendIcon,
  synced: cloudDoneIcon,
};

/** Where the learner's changes are, in words. */
export function SyncStatusSheet() {
  const t = useText();
  const locale = useUiLocale();
  const snapshot = useWatch(syncStatus);
  const failed = useWatch(failedWork);
  const late = useWatch(lateWork);
  const confirmAndDiscard = useConfirmAndDiscard();
  const status = syncStatusOf(snapshot);
  const at = snapshot?.lastSyncedAt ?? null;
  return (
    <div className={styles.sheet}>
      <h2 className={styles.headline} data-failed={status.is === 'failed'}>
        <Icon of={icons[status.is]} size={24} />
        {t(statusTextOf(status))}
      </h2>
      {at !== null && (
        <p className={styles.time}>{`${monthDay(at, locale)} ${clockTime(at, locale)}`}</p>
      )}
      {snapshot?.partial && (
        <p className={styles.notice}>
          <Icon of={downloadingIcon} size={20} />
          {t(
            'Still catching up on changes from your other devices',
            'Masih mengambil perubahan dari perangkatmu yang lain',
          )}
        </p>
      )}
      <QueuedWritesList
        title={t('Still on their way', 'Masih dalam perjalanan')}
        explanation={t(
          'We keep trying, and your other changes go through. If one never gets there, you can throw it away.',
          'Kami terus mencoba, dan perubahan lain tetap terkirim. Kalau ada yang tak kunjung sampai, kamu boleh membuangnya.',
        )}
        entries={late}
        onThrowAway={(id) => void confirmAndDiscard(id)}
      />
      <FailedWritesList
        entries={failed}
        onThrowAway={(id) => void confirmAndDiscard(id)}
        onThrowAllAway={() => void confirmAndDiscard()}
      />
    </div>
  );
}

function useConfirmAndDiscard(): (id?: number) => Promise<void> {
  const t = useText();
  const scope = useScope();
  const ask = useAsk();
  return async (id) => {
    const isOne = id !== undefined;
    const yes = isOne ? t('Throw away', 'Buang') : t('Throw all away', 'Buang semuanya');
    const body = t(
      "What you throw away only exists on this device and can't be recovered. The cards involved go back into your queue.",
      'Yang dibuang hanya ada di perangkat ini dan tidak bisa dikembalikan. Kartu terkait kembali ke antreanmu.',
    );
    const copy = { title: `${yes}?`, body, yes, dangerous: true };
    if (await ask(copy)) await throwAway(scope, id);
  };
}
