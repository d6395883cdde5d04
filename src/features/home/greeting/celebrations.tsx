import { ConfettiBurst } from '../../../core/design/celebrations/confetti-burst';
import { Seal } from '../../../core/design/components/seal';
import { SpeechBubble } from '../../../core/design/components/speech-bubble';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';

import styles from './celebrations.module.css';

/** Over the whole screen, whatever is scrolled. */
export const HomeConfetti = () => (
  <div className={styles.confetti}>
    <ConfettiBurst active count={40} />
  </div>
);

/** The companion says it, in place of the greeting: nothing below has to move. */
export function StreakMilestoneNotice({ days, freezes }: { days: number; freezes: number }) {
  const t = useText();
  return (
    <output className={styles.notice}>
      <SpeechBubble tone="spark" who={null}>
        <span className={styles.praise}>
          <Seal glyph={String(days)} tone="spark" caption={t('Streak', 'Streak belajar')} />
          {t(`${days} days in a row!`, `${days} hari berturut-turut!`)}{' '}
          {freezes > 0 &&
            t(
              `You have ${counted(freezes, 'streak freeze')}.`,
              `Kamu punya ${freezes} freeze streak.`,
            )}
        </span>
      </SpeechBubble>
    </output>
  );
}
