import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';
import { cardChanges, cardScopes } from './card-kinds';

export const NetworkClass = enumeration('NetworkClass', ['wifi', 'cellular', 'none']);
export type NetworkClass = OneOf<typeof NetworkClass>;

export const SyncScope = enumeration('SyncScope', [
  ...cardScopes,
  'lessonProgress',
  'lessonNotes',
  'senseUnlocks',
  'drawProgress',
  'kanaRecognition',
  'readingProgress',
  'translationProgress',
]);
export type SyncScope = OneOf<typeof SyncScope>;

export const SyncMutationKind = enumeration('SyncMutationKind', [
  ...cardChanges,
  'lesson.step',
  'draw.attempt',
]);
export type SyncMutationKind = OneOf<typeof SyncMutationKind>;
