import { useState, type ReactNode } from 'react';

import { usePrefersReducedMotion } from '../../../core/design/motion/motion';
import type { ReviewGrade } from '../../../core/models/flashcards';
import { useText } from '../../../core/text/language';
import { useCardPress } from './card-press';
import { SwipeGradeChip } from './grade-controls';
import { atRest, dampDragOffset, gradeForRelease, gradeForSwipe, type Offset } from './swipe';

import styles from './review-card.module.css';

/** The card under the thumb: a tap turns it, holding it opens its entry, a swipe may grade it. */
export function ReviewCard({
  front,
  back,
  isRevealed,
  onReveal,
  onLongPress,
  onSwipe,
}: {
  front: ReactNode;
  back: ReactNode;
  isRevealed: boolean;
  onReveal: () => void;
  onLongPress: () => void;
  /** Grades by swiping; null while that is switched off or not possible. */
  onSwipe: ((grade: ReviewGrade) => void) | null;
}) {
  const [offset, setOffset] = useState<Offset>(atRest);
  const canSwipe = !usePrefersReducedMotion() && isRevealed && onSwipe !== null;
  const press = useCardPress(canSwipe, {
    tap: () => {
      if (!isRevealed) onReveal();
    },
    hold: onLongPress,
    drag: (at) => setOffset(dampDragOffset(at)),
    release(at, speed) {
      setOffset(atRest);
      const grade = gradeForRelease(at, speed);
      if (grade) onSwipe?.(grade);
    },
  });
  const grade = canSwipe ? gradeForSwipe(offset) : null;
  return (
    <div
      {...press}
      className={styles.card}
      data-swipes={canSwipe}
      data-dragged={offset !== atRest}
      style={{
        translate: `${offset.x}px ${offset.y}px`,
        rotate: `${(offset.x / 160) * 0.05}rad`,
      }}
    >
      {!isRevealed && <RevealButton onTap={onReveal} />}
      <div className={styles.flip} data-revealed={isRevealed}>
        <CardSurface isShown={!isRevealed}>{front}</CardSurface>
        <CardSurface isShown={isRevealed}>{back}</CardSurface>
      </div>
      {grade && <SwipeGradeChip grade={grade} />}
    </div>
  );
}

/** For the keyboard and for those who hear the page; a finger taps the card itself. */
function RevealButton({ onTap }: { onTap: () => void }) {
  const t = useText();
  return (
    <button
      type="button"
      className={styles.reveal}
      aria-label={t('Tap to see the answer', 'Ketuk untuk melihat jawabannya')}
      onClick={onTap}
    />
  );
}

/** A sheet of a ring of word cards. */
const CardSurface = ({ isShown, children }: { isShown: boolean; children: ReactNode }) => (
  <article className={styles.surface} inert={!isShown}>
    <div className={styles.content}>{children}</div>
  </article>
);
