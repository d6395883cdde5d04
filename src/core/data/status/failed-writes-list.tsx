import { Button } from '../../design/components/button';
import { warningIcon } from '../../design/icons/catalogue';
import { Icon } from '../../design/icons/icon';
import { clockTime, monthDay } from '../../text/format';
import { useText, useUiLocale } from '../../text/language';
import type { QueuedWrite } from '../sync/sync-status';

import styles from './failed-writes-list.module.css';

/** What the server has refused. It takes no room when there is nothing. */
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
  const locale = useUiLocale();
  if (entries.length === 0) return null;
  return (
    <section className={styles.panel}>
      <h3 className={styles.title}>
        <Icon of={warningIcon} size={20} />
        {t("Changes that didn't go through", 'Perubahan yang tidak terkirim')}
      </h3>
      <p>
        {t(
          "These were refused when sent, and sending them again won't change that. Your other changes still go through. The time on each row helps you recognize it before you throw it away.",
          'Perubahan ini ditolak saat dikirim, dan mengirim ulang tidak akan mengubahnya. Perubahan lain tetap terkirim. Waktu di tiap baris membantumu mengenalinya sebelum dibuang.',
        )}
      </p>
      <ul className={styles.rows}>
        {entries.map(({ id, createdAt }) => (
          <li key={id}>
            {`${monthDay(createdAt, locale)} ${clockTime(createdAt, locale)}`}
            <Button look="plain" onTap={() => onThrowAway(id)}>
              {t('Throw away', 'Buang')}
            </Button>
          </li>
        ))}
      </ul>
      {entries.length > 1 && (
        <div className={styles.all}>
          <Button look="plain" onTap={onThrowAllAway}>
            {t('Throw all away', 'Buang semuanya')}
          </Button>
        </div>
      )}
    </section>
  );
}
