import type { ReviewGrade } from '../../../core/models/flashcards';

/** What a memory model knows of a card. */
export interface MemorySnapshot {
  readonly easeFactor: number;
  readonly intervalDays: number;
  readonly reps: number;
  /** How many days until the card is remembered in nine of ten cases; null before the first answer. */
  readonly stability: number | null;
  /** From 1 to 10. */
  readonly difficulty: number | null;
}

export interface MemoryUpdate {
  readonly easeFactor: number;
  readonly stability: number | null;
  readonly difficulty: number | null;
  readonly intervalDays: number;
}

/** How good an answer was, on the scale of the memory models. */
export const gradeNumbers = {
  again: 1,
  hard: 3,
  good: 4,
  easy: 5,
} as const satisfies Record<ReviewGrade, number>;

export const roundedHalfUp = (value: number): number => Math.floor(value + 0.5);
