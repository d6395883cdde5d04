import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const CardKind = enumeration('CardKind', ['word', 'kana', 'grammar']);
export type CardKind = OneOf<typeof CardKind>;

export const NetworkClass = enumeration('NetworkClass', ['wifi', 'cellular', 'none']);
export type NetworkClass = OneOf<typeof NetworkClass>;

export const SyncScope = enumeration('SyncScope', [
  'wordCards',
  'kanaCards',
  'grammarCards',
  'lessonProgress',
  'lessonNotes',
  'senseUnlocks',
  'drawProgress',
  'kanaRecognition',
  'readingProgress',
  'translationProgress',
]);
export type SyncScope = OneOf<typeof SyncScope>;

export const SyncMutationKind = enumeration('SyncMutationKind', {
  reviewWord: 'review.word',
  reviewKana: 'review.kana',
  reviewGrammar: 'review.grammar',
  lessonStep: 'lesson.step',
  drawAttempt: 'draw.attempt',
});
export type SyncMutationKind = OneOf<typeof SyncMutationKind>;
