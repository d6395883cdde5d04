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
