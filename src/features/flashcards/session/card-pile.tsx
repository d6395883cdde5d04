import type { ReviewGrade } from '../../../core/models/flashcards';
import { isLastLeaving, type ReviewSessionState } from './review-session-state';
import { StageCard } from './stage-card';

import styles from './card-pile.module.css';

/**
 * The card on top, and under it the next one, drawn while the learner looks at the answer: a grade only
 * uncovers it. The graded one leaves over it, and stays out of sight until the next one is turned.
 */
export function CardPile({
  state,
  onReveal,
  onSwipe,
}: {
  state: ReviewSessionState;
  onReveal: () => void;
  onSwipe: ((grade: ReviewGrade) => void) | null;
}) {
  const { queue, turn, isRevealed } = state;
  const isLeaving = isLastLeaving(state);
  const cards = [
    { place: 'leaving', index: isLeaving ? null : state.leaving, turn: turn - 1, isRevealed: true },
    { place: isLeaving ? 'leaving' : 'top', index: state.index, turn, isRevealed },
    { place: 'waiting', index: state.next?.index, turn: turn + 1, isRevealed: false },
  ] as const;
  return (
    <div className={styles.pile}>
      {cards.map(({ index, turn, ...card }) => {
        const item = queue[index ?? -1];
        if (!item) return null;
        return <StageCard key={`${turn} ${index}`} {...card} {...{ item, onReveal, onSwipe }} />;
      })}
    </div>
  );
}
