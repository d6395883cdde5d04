import type { ReviewGrade } from '../../../core/models/flashcards';
import { gradeNumbers, roundedHalfUp, type MemorySnapshot, type MemoryUpdate } from './memory';

const leastEase = 1.3;

/** The older memory model: one day, six days, then each interval times the card's ease. */
export function easeStep(memory: MemorySnapshot, grade: ReviewGrade): MemoryUpdate {
  const missing = 5 - gradeNumbers[grade];
  const easeFactor = memory.easeFactor + (0.1 - missing * (0.08 + missing * 0.02));
  return {
    easeFactor: Math.max(easeFactor, leastEase),
    stability: memory.stability,
    difficulty: memory.difficulty,
    intervalDays: nextInterval(memory, grade),
  };
}

function nextInterval({ reps, intervalDays, easeFactor }: MemorySnapshot, grade: ReviewGrade) {
  if (grade === 'again' || reps === 0) return 1;
  return reps === 1 ? 6 : roundedHalfUp(intervalDays * easeFactor);
}
