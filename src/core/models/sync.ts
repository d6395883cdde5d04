import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const CardKind = enumeration('CardKind', ['word', 'kana', 'grammar']);
export type CardKind = OneOf<typeof CardKind>;

export const OutboxStatus = enumeration('OutboxStatus', ['pending', 'inFlight', 'rejected']);
export type OutboxStatus = OneOf<typeof OutboxStatus>;

export const TelemetryKind = enumeration('TelemetryKind', ['product', 'crash']);
export type TelemetryKind = OneOf<typeof TelemetryKind>;

export const TelemetryStatus = enumeration('TelemetryStatus', ['pending', 'inFlight']);
export type TelemetryStatus = OneOf<typeof TelemetryStatus>;

export const ProductEventStage = enumeration('ProductEventStage', ['acquisition', 'habit']);
export type ProductEventStage = OneOf<typeof ProductEventStage>;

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

export const SyncPushStatus = enumeration('SyncPushStatus', ['applied', 'replayed', 'rejected']);
export type SyncPushStatus = OneOf<typeof SyncPushStatus>;

/** Why a push or pull run did nothing. */
export const SyncSkipReason = enumeration('SyncSkipReason', [
  'stopped',
  'busy',
  'offline',
  'nothingToDo',
]);
export type SyncSkipReason = OneOf<typeof SyncSkipReason>;
