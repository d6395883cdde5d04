import { Button } from '../../design/components/button';
import { warningIcon } from '../../design/icons/catalogue';
import { Icon } from '../../design/icons/icon';
import { useText } from '../../text/language';
import type { QueuedWrite } from '../sync/sync-status';
import { QueuedWritesList } from './queued-writes-list';

import styles from './queued-writes-list.module.css';

/** What the server has refused. */
export function FailedWritesList({
  entries,
  onThrowAway,
  onThrowAllAway,
}: {
  entries: readonly QueuedWrite[];
  onThrowAway: (id: number) => void;
  onThrowAllAway: () => void;
}) {
  const t = useText();
  const title = (
    <>
      <Icon of={warningIcon} size={20} />
      {t("Changes that didn't go through", 'Perubahan yang tidak terkirim')}
    </>
  );
  const explanation = t(
    "These were refused when sent, and sending them again won't change that. Your other changes still go through. The time on each row helps you recognize it before you throw it away.",
    'Perubahan ini ditolak saat dikirim, dan mengirim ulang tidak akan mengubahnya. Perubahan lain tetap terkirim. Waktu di tiap baris membantumu mengenalinya sebelum dibuang.',
  );
  return (
    <QueuedWritesList tone="warn" {...{ title, explanation, entries, onThrowAway }}>
      {entries.length > 1 && (
        <div className={styles.all}>
          <Button look="plain" onTap={onThrowAllAway}>
            {t('Throw all away', 'Buang semuanya')}
          </Button>
        </div>
      )}
    </QueuedWritesList>
  );
}
