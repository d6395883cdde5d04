import type { CardSchedule } from '../../../core/data/stores/card-store';

/** Of a card, what a review may change. */
export const cardScheduleOf = (card: CardSchedule): CardSchedule => ({
  state: card.state,
  stepIndex: card.stepIndex,
  due: card.due,
  intervalDays: card.intervalDays,
  easeFactor: card.easeFactor,
  reps: card.reps,
  lapses: card.lapses,
  stability: card.stability,
  difficulty: card.difficulty,
  lastReviewAt: card.lastReviewAt,
});
