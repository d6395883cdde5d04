import { cardFromPull } from '../../src/core/data/stores/pulled-values';
import type { CardKind } from '../../src/core/models/card-kinds';
import { CardState, type ReviewGrade } from '../../src/core/models/flashcards';
import { isoText, type Time } from '../../src/core/records/time';
import {
  applyReview,
  type ReviewOutcome,
} from '../../src/features/flashcards/scheduler/apply-review';
import { defaultSchedulerConfig } from '../../src/features/flashcards/scheduler/scheduler-config';
import type { Json } from '../shared/reply';
import { mayPause } from './cards';
import type { RowData } from './study';

/** The card after a review: by the same rules as on the device, so that both come to the same. */
export function gradeCard(
  data: Json,
  kind: CardKind,
  cardId: string,
  grade: ReviewGrade,
  at: Time,
): RowData {
  const card = cardFromPull(data, kind);
  const outcome = applyReview(card, defaultSchedulerConfig, grade, at, `${kind}:${cardId}`);
  const graded = cardAfter(data, outcome);
  // One that is missed again and again rests until the learner takes it up again.
  const rests = outcome.leech && mayPause({ kind, data });
  return rests ? { ...graded, suspendedAt: isoText(outcome.at) } : graded;
}

/** Writes down what has become of a card. */
export function cardAfter(data: Json, { schedule, at, leech, mastered }: ReviewOutcome): RowData {
  const { state, stepIndex, intervalDays, easeFactor, reps, lapses } = schedule;
  return {
    ...data,
    state: CardState.wire[state],
    stepIndex,
    due: isoText(schedule.due),
    intervalDays,
    easeFactor,
    reps,
    mostReps: Math.max(reps, Number(data.mostReps ?? data.reps)),
    lapses,
    stability: schedule.stability,
    difficulty: schedule.difficulty,
    lastReviewAt: isoText(at),
    masteredAt: data.masteredAt ?? (mastered ? isoText(at) : null),
    leechAt: data.leechAt ?? (leech ? isoText(at) : null),
  };
}
