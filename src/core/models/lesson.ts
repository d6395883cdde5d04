import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const PracticePhase = enumeration('PracticePhase', [
  'setup',
  'loading',
  'running',
  'feedback',
  'submitting',
  'summary',
  'halted',
  'exited',
]);
export type PracticePhase = OneOf<typeof PracticePhase>;

/** How a failed practice request is explained to the learner. */
export const PracticeStatus = enumeration('PracticeStatus', [
  'invalidRequest',
  'signedOut',
  'missing',
  'sessionOver',
  'alreadyAnswered',
  'challengeUsed',
  'outsideRange',
  'slowDown',
  'ourFault',
]);
export type PracticeStatus = OneOf<typeof PracticeStatus>;

/** Where a practice message is shown. */
export const PracticePlacement = enumeration('PracticePlacement', ['inline', 'screen']);
export type PracticePlacement = OneOf<typeof PracticePlacement>;

export const PracticeTone = enumeration('PracticeTone', ['info', 'warn', 'danger']);
export type PracticeTone = OneOf<typeof PracticeTone>;

export const PracticeRecovery = enumeration('PracticeRecovery', [
  'none',
  'dismiss',
  'retry',
  'restart',
  'widenRange',
  'signIn',
  'goBack',
]);
export type PracticeRecovery = OneOf<typeof PracticeRecovery>;

export const SessionCountUnit = enumeration('SessionCountUnit', ['question', 'word', 'item']);
export type SessionCountUnit = OneOf<typeof SessionCountUnit>;

/** Where Japanese text with a reading stands. */
export const ReadingSlot = enumeration('ReadingSlot', ['answer', 'carrier', 'isolated']);
export type ReadingSlot = OneOf<typeof ReadingSlot>;

export const AnnotationSurface = enumeration('AnnotationSurface', ['passage', 'question']);
export type AnnotationSurface = OneOf<typeof AnnotationSurface>;

export const FuriganaPreference = enumeration('FuriganaPreference', ['always', 'hover', 'off']);
export type FuriganaPreference = OneOf<typeof FuriganaPreference>;
