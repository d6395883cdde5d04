import { useEffect } from 'react';

import { Button } from '../../../core/design/components/button';
import { Spinner } from '../../../core/design/components/spinner';
import { StudySheet } from '../../../core/design/components/study-sheet';
import { loadPart } from '../../../core/platform/load-part';
import { useText } from '../../../core/text/language';
import type { QueueState } from '../live/queue-controller';
import { leavingPenalty } from '../match/leave-room-question';

import styles from './versus.module.css';

/** The learner has taken the red seat; the white one is still free. */
export function QueueSearchPanel({ queue, onStop }: { queue: QueueState; onStop: () => void }) {
  const t = useText();
  const { queuePosition, longWait } = queue;
  // Else it would come only with the match, whose time runs from then on.
  useEffect(() => void loadPart(() => import('../match/match-screen')), []);
  return (
    <div className={styles.search}>
      <StudySheet>
        <div className={styles.seats} aria-hidden="true">
          <span lang="ja">紅</span>
          <Spinner size={24} />
          <span lang="ja">白</span>
        </div>
        <output className={styles.line}>
          <strong>{t('Searching for an opponent...', 'Mencari lawan...')}</strong>
          {queuePosition !== null && (
            <span>{t(`Number ${queuePosition} in line`, `Antrean nomor ${queuePosition}`)}</span>
          )}
        </output>
        <p className={styles.longWait}>
          {longWait &&
            t(
              'The search keeps going for up to 5 minutes. A bot match starts right away.',
              'Pencarian berjalan sampai 5 menit. Lawan Bot bisa langsung dimulai.',
            )}
        </p>
      </StudySheet>
      <p className={styles.small}>{t(leavingPenalty)}</p>
      <Button look="plain" disabled={queue.activity !== 'inQueue'} onTap={onStop}>
        {t('Stop searching', 'Berhenti mencari')}
      </Button>
    </div>
  );
}
