import type { CardSchedule } from '../../../core/data/stores/card-store';
import type { ReviewGrade } from '../../../core/models/flashcards';
import type { Time } from '../../../core/records/time';
import { easeStep } from './ease';
import { fsrsInterval, fsrsStep } from './fsrs';
import { reviewFuzzFactor } from './fuzz';
import { roundedHalfUp, type MemorySnapshot } from './memory';
import type { SchedulerConfig } from './scheduler-config';

const minute = 60_000;
const day = 86_400_000;

export interface ReviewOutcome {
  readonly schedule: CardSchedule;
  /** When it counts: one that was given before the card's last review, or by a wrong clock, from that on. */
  readonly at: Time;
  /** The card was forgotten too often, or as often again. */
  readonly leech: boolean;
  readonly mastered: boolean;
}

/** One answer to a card, and all that follows from it. */
interface Review {
  readonly card: CardSchedule;
  readonly config: SchedulerConfig;
  readonly grade: ReviewGrade;
  readonly now: Time;
  readonly seed: string | null;
}

/**
 * Moves a card on by one answer. The device and the server both use this, so that they agree. The
 * seed is the card's name; without one the due day is exact, as the previews show it.
 */
export function applyReview(
  card: CardSchedule,
  config: SchedulerConfig,
  grade: ReviewGrade,
  given: Time,
  seed: string | null = null,
): ReviewOutcome {
  const now = Math.max(given, card.lastReviewAt ?? given);
  const review = { card, config, grade, now, seed };
  const schedule = { ...scheduleAfter(review), lastReviewAt: now };
  const isLapse = card.state === 'review' && grade === 'again';
  return {
    schedule,
    at: now,
    leech: isLapse && schedule.lapses % config.leechThreshold === 0,
    mastered: schedule.state === 'review' && schedule.intervalDays >= config.masteryIntervalDays,
  };
}

function scheduleAfter(review: Review): CardSchedule {
  if (review.card.state === 'review') return fromReview(review);
  return review.card.state === 'relearning' ? fromRelearning(review) : fromLearning(review);
}

function fromLearning(review: Review): CardSchedule {
  const { card, config } = review;
  const steps = stepsOrFallback(config.learningStepsMinutes);
  const working = { ...card, ...initialMemory(review) };
  const at = nextStep(card.state === 'new_' ? 0 : card.stepIndex, steps, review.grade);
  if (at === null) {
    const days = graduationInterval(working.stability, review);
    return scheduleAsReview({ ...working, reps: card.reps + 1 }, days, review);
  }
  const minutes = steps[at] ?? 0;
  const stay = { state: 'learning', stepIndex: at, intervalDays: minutes / 1440 } as const;
  return { ...working, ...stay, due: review.now + minutes * minute };
}

function fromReview(review: Review): CardSchedule {
  const { card, config, grade, now } = review;
  const memory = memorySnapshotOf(card);
  const { intervalDays, ...update } = isFsrs(config)
    ? fsrsStep(memory, grade, config.fsrsParams, elapsedDays(card, now))
    : easeStep(memory, grade);
  if (grade !== 'again') {
    return scheduleAsReview({ ...card, ...update, reps: card.reps + 1 }, intervalDays, review);
  }
  const [minutes = 0] = stepsOrFallback(config.relearningStepsMinutes);
  const lapse = { state: 'relearning', stepIndex: 0, reps: 0, lapses: card.lapses + 1 } as const;
  return { ...card, ...update, ...lapse, due: now + minutes * minute };
}

function fromRelearning(review: Review): CardSchedule {
  const { card, config, grade, now } = review;
  const steps = stepsOrFallback(config.relearningStepsMinutes);
  const at = nextStep(card.stepIndex, steps, grade);
  if (at !== null) return { ...card, stepIndex: at, due: now + (steps[at] ?? 0) * minute };
  const days =
    isFsrs(config) && card.stability !== null
      ? fsrsInterval(config.fsrsParams, card.stability)
      : roundedHalfUp(card.intervalDays * 0.5);
  return scheduleAsReview({ ...card, reps: card.reps + 1 }, days, review);
}

/** The step that a card waits on next, or null when it has passed them all. */
function nextStep(index: number, steps: readonly number[], grade: ReviewGrade): number | null {
  const at = Math.min(Math.max(index, 0), steps.length - 1);
  if (grade === 'again') return 0;
  if (grade === 'hard') return at;
  return grade === 'good' && at + 1 < steps.length ? at + 1 : null;
}

function scheduleAsReview(card: CardSchedule, days: number, { config, now, seed }: Review) {
  const most = config.maxIntervalDays;
  const exact = Math.min(Math.max(days, 1), most);
  const intervalDays =
    seed !== null && exact >= 3
      ? Math.min(Math.max(roundedHalfUp(exact * reviewFuzzFactor(seed)), 1), most)
      : exact;
  const due = now + Math.round(intervalDays * day);
  return { ...card, state: 'review', stepIndex: 0, intervalDays, due } as const;
}

function graduationInterval(stability: number | null, { config, grade }: Review): number {
  const base = grade === 'easy' ? config.easyIntervalDays : config.graduatingIntervalDays;
  if (!isFsrs(config) || stability === null) return base;
  return Math.max(base, fsrsInterval(config.fsrsParams, stability));
}

/** The first answer to a card decides what the memory model begins with. */
function initialMemory({ card, config, grade }: Review) {
  const { stability, difficulty } = card;
  if (!isFsrs(config) || stability !== null) return { stability, difficulty };
  const first = fsrsStep(memorySnapshotOf(card), grade, config.fsrsParams, 0);
  return { stability: first.stability, difficulty: first.difficulty };
}

function memorySnapshotOf(card: CardSchedule): MemorySnapshot {
  return { ...card, intervalDays: Math.max(roundedHalfUp(card.intervalDays), 1) };
}

const elapsedDays = ({ lastReviewAt }: CardSchedule, now: Time) =>
  lastReviewAt === null ? 0 : (now - lastReviewAt) / day;

const isFsrs = ({ algorithm }: SchedulerConfig) => algorithm === 'fsrs';
const stepsOrFallback = (steps: readonly number[]) => (steps.length > 0 ? steps : [10]);
