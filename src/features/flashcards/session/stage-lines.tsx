import { failedWork } from '../../../core/data/sync/waiting-work';
import { repeatIcon, reportIcon, touchAppIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import type { CardKind } from '../../../core/models/card-kinds';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { cardLooks } from '../kinds/card-looks';
import type { ReviewMode } from '../types';
import { swipeDirections } from './session-questions';

import styles from './session.module.css';

/** Reminds the learner that what they do now moves no schedule. */
export function SessionModeBanner({ mode }: { mode: ReviewMode }) {
  const t = useText();
  if (mode === 'scheduled') return null;
  return (
    <p className={styles.status}>
      <Icon of={repeatIcon} size={16} />
      {mode === 'cram'
        ? t(
            "Cram session. Your schedule won't change",
            'Sesi bebas. Jadwal review-mu tidak berubah',
          )
        : t('Browse, no scheduling', 'Jelajah, tanpa penjadwalan')}
    </p>
  );
}

export function RefusedReviewsLine() {
  const t = useText();
  const count = useWatch(failedWork, ({ length }) => length);
  if (count === 0) return null;
  const reviews = count === 1 ? "review wasn't" : "reviews weren't";
  return (
    <p className={styles.status} data-tone="warn">
      <Icon of={reportIcon} size={16} />
      {t(
        `${count} ${reviews} accepted and didn't change your schedule`,
        `${count} review tidak diterima dan tidak mengubah jadwalmu`,
      )}
    </p>
  );
}

/** What a finger can do with the card now. */
export function ReviewHintLine({
  kind,
  isRevealed,
  swipeToGrade,
}: {
  kind: CardKind;
  isRevealed: boolean;
  swipeToGrade: boolean;
}) {
  const t = useText();
  const { holdHint } = cardLooks[kind];
  return (
    <p className={styles.hint}>
      {!isRevealed && <Icon of={touchAppIcon} size={18} />}
      {!isRevealed
        ? t('Tap to see the answer', 'Ketuk untuk melihat jawabannya')
        : swipeToGrade
          ? t(swipeDirections)
          : holdHint && t(holdHint)}
    </p>
  );
}
