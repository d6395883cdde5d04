import { useRef, useState, type ReactNode } from 'react';

import { showsReading } from '../../../core/design/components/furigana';
import { usePrefersReducedMotion } from '../../../core/design/motion/motion';
import type { ReviewGrade } from '../../../core/models/flashcards';
import { useText } from '../../../core/text/language';
import { useCardPress } from './card-press';
import { SwipeGradeChip } from './grade-controls';
import { atRest, dampDragOffset, gradeForRelease, gradeForSwipe, type Offset } from './swipe';

import styles from './review-card.module.css';

/** Where it lies: under the thumb, over the next card on its way out, or below until its turn comes. */
export type CardPlace = 'top' | 'leaving' | 'waiting';

/** The card under the thumb: a tap turns it, holding it opens its entry, a swipe may grade it. */
export function ReviewCard({
  place = 'top',
  front,
  back,
  isRevealed,
  onReveal,
  onLongPress,
  onSwipe,
}: {
  place?: CardPlace;
  front: ReactNode;
  back: ReactNode;
  isRevealed: boolean;
  onReveal: () => void;
  onLongPress: () => void;
  /** Grades by swiping; null while that is switched off or not possible. */
  onSwipe: ((grade: ReviewGrade) => void) | null;
}) {
  const [offset, setOffset] = useState<Offset>(atRest);
  const card = useRef<HTMLDivElement>(null);
  /** A finger has shown how the word is read. */
  const hasReading = useRef(false);
  const canSwipe = !usePrefersReducedMotion() && isRevealed && onSwipe !== null;
  /** Where a finger scrolls the answer, a busy page hears too late that it was no swipe. */
  const swipeOf = (at: Offset) =>
    Math.abs(at.y) > Math.abs(at.x) && card.current?.querySelector(':not([inert]) > [data-tall]')
      ? atRest
      : at;
  const press = useCardPress(canSwipe, {
    tap: (event) => {
      const isFirstLook = !hasReading.current && showsReading(event);
      hasReading.current ||= isFirstLook;
      if (!isRevealed && !isFirstLook) onReveal();
    },
    hold: onLongPress,
    drag: (at) => setOffset(dampDragOffset(swipeOf(at))),
    release(at, speed) {
      const grade = gradeForRelease(swipeOf(at), speed);
      if (grade) onSwipe?.(grade);
      else setOffset(atRest);
    },
  });
  const grade = canSwipe ? gradeForSwipe(offset) : null;
  return (
    <div
      {...press}
      ref={card}
      data-pressable
      className={styles.card}
      data-place={place}
      inert={place !== 'top'} // the focus is free for the card on top
      data-swipes={canSwipe}
      data-dragged={offset !== atRest}
      style={{
        translate: `${offset.x}px ${offset.y}px`,
        rotate: `${(offset.x / 160) * 0.05}rad`,
      }}
    >
      <div className={styles.flip} data-revealed={isRevealed}>
        <CardSurface isShown={!isRevealed}>{front}</CardSurface>
        <CardSurface isShown={isRevealed}>{back}</CardSurface>
      </div>
      <RevealButton inert={isRevealed} onTap={onReveal} />
      {grade && <SwipeGradeChip grade={grade} />}
    </div>
  );
}

/** For the keyboard and for those who hear the page; a finger taps the card itself. */
function RevealButton({ inert, onTap }: { inert: boolean; onTap: () => void }) {
  const t = useText();
  return (
    <button
      type="button"
      inert={inert}
      className={styles.reveal}
      aria-label={t('Tap to see the answer', 'Ketuk untuk melihat jawabannya')}
      onClick={onTap}
    />
  );
}

/** Marks a face that is too tall for its card. */
function markTall(scroll: HTMLElement | null): (() => void) | undefined {
  if (!scroll) return undefined;
  const watch = new ResizeObserver(() =>
    scroll.toggleAttribute('data-tall', scroll.scrollHeight > scroll.clientHeight),
  );
  for (const box of [scroll, ...scroll.children]) watch.observe(box);
  return () => watch.disconnect();
}

/** A sheet of a ring of word cards. */
const CardSurface = ({ isShown, children }: { isShown: boolean; children: ReactNode }) => (
  <div className={styles.surface} inert={!isShown}>
    <div ref={markTall} className={styles.scroll}>
      <div className={styles.content}>{children}</div>
    </div>
  </div>
);
