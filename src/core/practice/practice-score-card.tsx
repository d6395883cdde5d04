import { useEffect, useState, type ReactNode } from 'react';

import { ConfettiBurst } from '../design/celebrations/confetti-burst';
import { Pill } from '../design/components/badges';
import { classes } from '../design/components/classes';
import { scoreBandFor } from '../design/components/score';
import { ScoreRing } from '../design/components/score-ring';
import { AnimatedSeal } from '../design/components/seal';
import { StudySheet } from '../design/components/study-sheet';
import { checkIcon, closeIcon } from '../design/icons/catalogue';
import { celebrateMotion, useMotion } from '../design/motion/motion';
import { deviceClock } from '../platform/clock';
import { useText } from '../text/language';
import { countLineText, scoreLabel, type SessionCountUnit } from './summary-copy';

import styles from './practice-summary-panel.module.css';

interface Tally {
  readonly correct: number;
  readonly total: number;
  readonly unit: SessionCountUnit;
}

/** The last sheet of a session. First its ring runs; then, for a good result, it is stamped. */
export function PracticeScoreCard({
  percent,
  tally,
  details,
}: {
  percent: number;
  tally: Tally | null;
  /** Beside the ring, where otherwise the stamp has its place. */
  details?: ReactNode;
}) {
  const t = useText();
  const arrival = useArrival();
  const isCleared = percent >= 80;
  const band = scoreBandFor(percent);
  return (
    <StudySheet edge={isCleared ? 'spark' : undefined}>
      {!isCleared && !details && (
        <span lang="ja" aria-hidden="true" className={styles.watermark}>
          結
        </span>
      )}
      <div className={classes(details ? styles.beside : styles.score)}>
        <ScoreRing
          percent={arrival === 'empty' ? 0 : percent}
          label={t(`Score ${percent} percent`, `Skor ${percent} persen`)}
          band={band}
          size={details ? 'medium' : 'large'}
        />
        <div>
          <h2 className={styles.band}>{t(scoreLabel(percent, tally))}</h2>
          {tally && <TallyRow {...tally} />}
          {details}
        </div>
      </div>
      {isCleared && arrival === 'done' && (
        <>
          {!details && (
            <span className={styles.seal}>
              <AnimatedSeal glyph="秀" size="medium" caption={t('Cleared', 'Tuntas')} />
            </span>
          )}
          <ConfettiBurst count={24} active />
        </>
      )}
    </StudySheet>
  );
}

/** The ring runs from the first drawing, which is empty; the stamp waits until it has arrived. */
function useArrival(): 'empty' | 'running' | 'done' {
  const { duration } = useMotion(celebrateMotion);
  const [arrival, reach] = useState<ReturnType<typeof useArrival>>('empty');
  useEffect(() => {
    const stops = [
      deviceClock.after(0, () => reach('running')),
      deviceClock.after(duration, () => reach('done')),
    ];
    return () => stops.forEach((stop) => stop());
  }, [duration]);
  return arrival;
}

function TallyRow({ correct, total, unit }: Tally) {
  const t = useText();
  return (
    <div className={styles.tally}>
      <span className="visually-hidden">{t(countLineText(unit, correct, total))}</span>
      <span aria-hidden="true">
        <Pill tone="ok" icon={checkIcon}>
          {String(correct)}
        </Pill>
        <Pill tone="danger" icon={closeIcon}>
          {String(total - correct)}
        </Pill>
      </span>
    </div>
  );
}
