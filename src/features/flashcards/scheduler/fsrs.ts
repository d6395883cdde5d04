import type { ReviewGrade } from '../../../core/models/flashcards';
import type { MemorySnapshot, MemoryUpdate } from './memory';
import { roundedHalfUp } from './memory';
import type { FsrsParams } from './scheduler-config';

/**
 * The memory model of free spaced repetition: how long a card is remembered (S) and how hard it is
 * (D) follow from each answer and the days since the last one.
 */
const weights = [
  0.4072, 1.1829, 3.1262, 15.4722, 7.2102, 0.5316, 1.0651, 0.0234, 1.616, 0.1544, 1.0824, 1.9813,
  0.0953, 0.2975, 2.2042, 0.2407, 2.9466,
] as const;

/** How fast a memory fades. */
const decay = -0.5;
const fsrsFactor = 0.9 ** (1 / decay) - 1;

/** The chance to remember after so many days. */
const retrievability = (days: number, stability: number) =>
  (1 + (fsrsFactor * days) / stability) ** decay;

const leastStability = 0.1;
const ratings = { again: 1, hard: 2, good: 3, easy: 4 } as const satisfies Record<
  ReviewGrade,
  number
>;
type Rating = (typeof ratings)[ReviewGrade];

export function fsrsStep(
  memory: MemorySnapshot,
  grade: ReviewGrade,
  params: FsrsParams,
  elapsedDays: number,
): MemoryUpdate {
  const next = memoryAfter(memory, ratings[grade], Math.max(elapsedDays, 0));
  const stability = Math.max(next.stability, leastStability);
  const intervalDays = fsrsInterval(params, stability);
  return { easeFactor: memory.easeFactor, stability, difficulty: next.difficulty, intervalDays };
}

/** After how many days the chance to remember has fallen to the wanted one. */
export function fsrsInterval(
  { requestRetention, maximumIntervalDays }: FsrsParams,
  stability: number,
): number {
  const days =
    (Math.max(stability, leastStability) / fsrsFactor) * (requestRetention ** (1 / decay) - 1);
  return Math.min(Math.max(roundedHalfUp(days), 1), Math.trunc(maximumIntervalDays));
}

function memoryAfter({ stability, difficulty }: MemorySnapshot, rating: Rating, days: number) {
  if (stability === null || difficulty === null) {
    return { stability: weights[rating - 1] ?? 0, difficulty: initialDifficulty(rating) };
  }
  const chance = retrievability(days, stability);
  const harder = nextDifficulty(rating, difficulty);
  const kept =
    rating === 1
      ? lapseStability(harder, stability, chance)
      : recallStability(rating, harder, stability, chance);
  return { stability: kept, difficulty: harder };
}

const initialDifficulty = (rating: Rating) =>
  clampedDifficulty(weights[4] - Math.exp(weights[5] * (rating - 1)) + 1);

/** Each answer moves the difficulty, and a little of it returns to that of a good first answer. */
const nextDifficulty = (rating: Rating, difficulty: number) =>
  clampedDifficulty(
    weights[7] * initialDifficulty(3) + (1 - weights[7]) * (difficulty - weights[6] * (rating - 3)),
  );

function recallStability(rating: Rating, difficulty: number, stability: number, chance: number) {
  const growth =
    Math.exp(weights[8]) *
    (11 - difficulty) *
    stability ** -weights[9] *
    (Math.exp(weights[10] * (1 - chance)) - 1) *
    (rating === 2 ? weights[15] : 1) *
    (rating === 4 ? weights[16] : 1);
  return stability * (growth + 1);
}

const lapseStability = (difficulty: number, stability: number, chance: number) =>
  weights[11] *
  difficulty ** -weights[12] *
  ((stability + 1) ** weights[13] - 1) *
  Math.exp(weights[14] * (1 - chance));

const clampedDifficulty = (value: number) => Math.min(Math.max(value, 1), 10);
