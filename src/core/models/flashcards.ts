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

/** What undoing the last review achieved. */
export const UndoOutcome = enumeration('UndoOutcome', [
  'withdrawnLocally',
  'revertedOnServer',
  'expired',
  'unavailable',
]);
export type UndoOutcome = OneOf<typeof UndoOutcome>;

export const ReviewDeck = enumeration('ReviewDeck', ['all', 'words', 'kana', 'reverse', 'grammar']);
export type ReviewDeck = OneOf<typeof ReviewDeck>;

export const ReviewMode = enumeration('ReviewMode', ['scheduled', 'cram', 'browse']);
export type ReviewMode = OneOf<typeof ReviewMode>;

/** Which cards a cram session takes from its deck. */
export const CramScope = enumeration('CramScope', ['all', 'leeches', 'level']);
export type CramScope = OneOf<typeof CramScope>;

export const MasteryBand = enumeration('MasteryBand', [
  'struggling',
  'learning',
  'familiar',
  'mastered',
  'unknown',
]);
export type MasteryBand = OneOf<typeof MasteryBand>;

export const MasteryPointType = enumeration('MasteryPointType', [
  'kanji',
  'vocab',
  'grammar',
  'unknown',
]);
export type MasteryPointType = OneOf<typeof MasteryPointType>;
