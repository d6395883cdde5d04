/*
 * Names the phases of a practice run, the places where Japanese text appears in it, and when
 * readings are shown above that text.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/**
 * Listed in the order of a run, from setup to summary. 'halted' and 'exited' stand apart from
 * 'summary', so the end of a run cannot be told from 'summary' alone.
 */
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

/** Where Japanese text with a reading stands. */
export const ReadingSlot = enumeration('ReadingSlot', ['answer', 'carrier', 'isolated']);
export type ReadingSlot = OneOf<typeof ReadingSlot>;

export const AnnotationSurface = enumeration('AnnotationSurface', ['passage', 'question']);
export type AnnotationSurface = OneOf<typeof AnnotationSurface>;

/**
 * 'hover' needs a pointer, so a touch screen has to find another way to reveal a reading.
 */
export const FuriganaPreference = enumeration('FuriganaPreference', ['always', 'hover', 'off']);
export type FuriganaPreference = OneOf<typeof FuriganaPreference>;
