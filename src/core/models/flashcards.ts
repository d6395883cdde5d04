import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const ReviewGrade = enumeration('ReviewGrade', ['again', 'hard', 'good', 'easy']);
export type ReviewGrade = OneOf<typeof ReviewGrade>;

export const CardState = enumeration('CardState', {
  new_: 'new',
  learning: 'learning',
  review: 'review',
  relearning: 'relearning',
});
export type CardState = OneOf<typeof CardState>;

interface CardDates {
  readonly collectedAt?: unknown;
  readonly lastReviewAt?: unknown;
}

/** Whether the learner has answered it here. One that came as known begins with its last review. */
export const isSeen = ({ collectedAt, lastReviewAt }: CardDates): boolean =>
  (lastReviewAt ?? collectedAt) !== collectedAt;

/** The server lays cards ready for days to come. They are the learner's once they were seen. */
export const isCollected = (card: CardDates & { readonly source?: unknown }): boolean =>
  card.source !== 'supply' || isSeen(card);
