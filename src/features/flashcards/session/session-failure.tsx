import { storageCopy } from '../../../core/data/database/storage-copy';
import type { StorageProblem } from '../../../core/data/database/storage-error';
import { Button } from '../../../core/design/components/button';
import { EmptyStateView } from '../../../core/design/components/states';
import { sdCardAlertIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import { OfflineStatusLine } from './offline-status-line';

import styles from './session.module.css';

/** The cards are on the device, but could not be read. */
export function SessionFailureView({
  problem,
  onRetry,
  onBackToDecks,
}: {
  problem: StorageProblem;
  onRetry: () => void;
  onBackToDecks: () => void;
}) {
  const t = useText();
  return (
    <div className={styles.end}>
      <EmptyStateView
        size="large"
        icon={sdCardAlertIcon}
        title={t("Your cards can't be opened right now", 'Kartumu belum bisa dibuka')}
        body={t(storageCopy[problem])}
      />
      <div className={styles.actions}>
        <Button wide onTap={onRetry}>
          {t('Try again', 'Coba lagi')}
        </Button>
        <Button look="plain" wide onTap={onBackToDecks}>
          {t('Back to decks', 'Kembali ke dek')}
        </Button>
      </div>
    </div>
  );
}

/** There are cards, but they or what they show have not arrived on the device. */
export function MissingCardsView({ onBackToDecks }: { onBackToDecks: () => void }) {
  const t = useText();
  return (
    <div className={styles.end}>
      <OfflineStatusLine queuedCount={0} mirrorIsEmpty />
      <div className={styles.actions}>
        <Button look="line" wide onTap={onBackToDecks}>
          {t('Back to decks', 'Kembali ke dek')}
        </Button>
      </div>
    </div>
  );
}
