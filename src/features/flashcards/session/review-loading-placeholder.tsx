import { SessionPage } from '../../../core/design/components/session-page';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { BackHandlerScope } from '../../../core/router/back-handlers';
import { useText } from '../../../core/text/language';

import styles from './session.module.css';

/** In the shape of the card and its grades. Nobody has to wait for them. */
export function ReviewLoadingPlaceholder({ onExit }: { onExit: () => void }) {
  const t = useText();
  return (
    <SessionPage
      title={t('Loading...', 'Memuat...')}
      closeLabel={t('End session', 'Akhiri sesi')}
      onClose={onExit}
    >
      <BackHandlerScope onBack={onExit} />
      <SkeletonShimmer>
        <div className={styles.placeholder}>
          <SkeletonBlock height={440} radius={16} />
          <SkeletonBlock height={60} radius={10} />
        </div>
      </SkeletonShimmer>
    </SessionPage>
  );
}
