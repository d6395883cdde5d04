import { failedWork } from '../../../core/data/sync/waiting-work';
import {
  keyboardIcon,
  repeatIcon,
  reportIcon,
  touchAppIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useHasKeys } from '../../../core/design/media-query';
import type { CardKind } from '../../../core/models/card-kinds';
import { useWatch } from '../../../core/state/react';
import { counted } from '../../../core/text/format';
import { both, useText } from '../../../core/text/language';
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

export function RefusedChangesLine() {
  const t = useText();
  const count = useWatch(failedWork, ({ length }) => length);
  if (count === 0) return null;
  return (
    <p className={styles.status} data-tone="warn">
      <Icon of={reportIcon} size={16} />
      {t(
        `${counted(count, "change wasn't", "changes weren't")} accepted`,
        `${count} perubahan tidak diterima`,
      )}
    </p>
  );
}

/** What can be done with the card now: by keys for who has a keyboard, else by a finger. */
export function ReviewHintLine({
  kind,
  isRevealed,
  swipeToGrade,
}: {
  /** Null once the last card has left: then the line only keeps its place. */
  kind: CardKind | null;
  isRevealed: boolean;
  swipeToGrade: boolean;
}) {
  const t = useText();
  const hasKeys = useHasKeys();
  if (!kind) return <p className={styles.hint} />;
  const { holdHint } = cardLooks[kind];
  const hints = isRevealed
    ? [hasKeys && gradeKeys, swipeToGrade ? swipeDirections : holdHint]
    : [hasKeys ? revealKey : revealTap];
  return (
    <p className={styles.hint}>
      {!isRevealed && <Icon of={hasKeys ? keyboardIcon : touchAppIcon} size={18} />}
      {hints.flatMap((hint) => (hint ? t(hint) : [])).join(' · ')}
    </p>
  );
}

const revealTap = both('Tap to see the answer', 'Ketuk untuk melihat jawabannya');
const revealKey = both('Press Space to see the answer', 'Tekan Spasi untuk melihat jawabannya');
const gradeKeys = both('Keys 1 to 4 grade, U undoes', 'Tombol 1 sampai 4 menilai, U mengurungkan');
