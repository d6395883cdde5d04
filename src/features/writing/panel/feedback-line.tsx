import { memo, useEffect, useState, type ReactNode } from 'react';

import { Pill } from '../../../core/design/components/badges';
import { Button } from '../../../core/design/components/button';
import { Pips } from '../../../core/design/components/pips';
import {
  checkIcon,
  closeIcon,
  replayIcon,
  uTurnLeftIcon,
  warningIcon,
  workspacePremiumIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { whenDrawn } from '../../../core/platform/when-drawn';
import { useText } from '../../../core/text/language';
import type { StrokeProgress } from '../grader/stroke-progress';
import type { DrawAttemptOutcome } from '../session/draw-session-state';
import { notSaved, type Writing } from './use-writing';

import styles from './panel.module.css';

/**
 * How the writing goes. Its place is kept free, so that nothing moves. It follows one picture after the
 * paper, where the learner looks.
 */
export function FeedbackLine({ writing, onAgain }: { writing: Writing; onAgain: () => void }) {
  const [shown, show] = useState(writing);
  useEffect(() => whenDrawn(() => show(writing)), [writing]);
  return (
    <div className={styles.feedback}>
      <Feedback writing={shown} onAgain={onAgain} />
    </div>
  );
}

const Feedback = memo(function Feedback({
  writing,
  onAgain,
}: {
  writing: Writing;
  onAgain: () => void;
}) {
  const { progress, outcome, submitting, lastBackwards, send } = writing;
  const t = useText();
  if (submitting) return null;
  if (outcome) {
    const { mistakes } = progress;
    return <Outcome outcome={outcome} mistakes={mistakes} onSend={send} onAgain={onAgain} />;
  }
  if (progress.openingMisses >= 3) {
    return (
      <Pill tone="warn" icon={warningIcon}>
        {t('Write bigger', 'Tulis lebih besar')}
      </Pill>
    );
  }
  if (lastBackwards) {
    return (
      <Pill tone="warn" icon={uTurnLeftIcon}>
        {t('Wrong direction', 'Arah terbalik')}
      </Pill>
    );
  }
  return progress.level === 'blind' ? null : <StrokeCounter progress={progress} />;
});

function StrokeCounter({ progress }: { progress: StrokeProgress }) {
  const t = useText();
  const { currentIndex, strokes, mistakes } = progress;
  const count = strokes.length;
  const next = Math.min(currentIndex + 1, count);
  return (
    <>
      <span className={styles.pips}>
        <Pips value={currentIndex} of={count} />
      </span>
      <span>{t(`Stroke ${next} of ${count}`, `Goresan ke-${next} dari ${count}`)}</span>
      {mistakes > 0 && (
        <span className={styles.mistakes}>
          <Icon of={closeIcon} size={13} />
          <span className={styles.mistakeWords}>{t('Mistake count', 'Jumlah kesalahan')}</span>{' '}
          {mistakes}
        </span>
      )}
    </>
  );
}

function Outcome({
  outcome,
  mistakes,
  onSend,
  onAgain,
}: {
  outcome: DrawAttemptOutcome;
  mistakes: number;
  onSend: () => void;
  onAgain: () => void;
}) {
  const t = useText();
  const again = (onTap: () => void): ReactNode => (
    <Button look="plain" onTap={onTap}>
      {t('Try again', 'Coba lagi')}
    </Button>
  );
  if (outcome.is === 'DrawAttemptUnsaved') {
    return (
      <>
        <Pill tone="warn" icon={warningIcon}>
          {t(notSaved)}
        </Pill>
        {again(onSend)}
      </>
    );
  }
  if (!outcome.passed) {
    return (
      <>
        <Pill tone="danger" icon={replayIcon}>
          {t(`${mistakes} mistakes, try again`, `${mistakes} kesalahan, coba lagi`)}
        </Pill>
        {again(onAgain)}
      </>
    );
  }
  if (outcome.is === 'DrawAttemptKept') {
    return (
      <Pill tone="ok" icon={checkIcon}>
        {t('Correct, saved on this device', 'Benar, tersimpan di perangkat ini')}
      </Pill>
    );
  }
  const isMastered = outcome.is === 'DrawAttemptSaved' && outcome.masteryAchieved;
  const xp = outcome.is === 'DrawAttemptSaved' ? outcome.xpEarned : 0;
  const gain = xp > 0 ? ` (+${xp} XP)` : '';
  return (
    <Pill tone={isMastered ? 'spark' : 'ok'} icon={isMastered ? workspacePremiumIcon : checkIcon}>
      {(isMastered ? t('Mastered!', 'Karakter dikuasai!') : t('Correct', 'Benar')) + gain}
    </Pill>
  );
}
