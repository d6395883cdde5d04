import { ApiFailure } from '../../../core/network/failure';
import { flag, initial, int, optional, set } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { mustBePassed, type LessonBlockName } from '../data/lesson-block';
import { LessonDetail } from '../data/lesson-detail';
import type { LessonStep } from '../data/lesson-steps';

/** Where the learner is in a lesson. Steps are called by their place in it, from 0. */
export class LessonPlayerState extends record('LessonPlayerState', {
  /** Null when it could not be loaded. */
  lesson: optional(LessonDetail),
  /** Of the last try to load it. */
  failure: optional(ApiFailure),
  fromCache: initial(flag, false),
  current: initial(int, 0),
  furthest: initial(int, 0),
  completed: initial(set(int), new Set()),
  /** The exercises that are done, by their place in the lesson. */
  satisfiedGates: initial(set(int), new Set()),
  /** Where the learner took the lesson up again, until they move on. */
  resumedFrom: optional(int),
  finished: initial(flag, false),
}) {}

export function initialPlayerState(lesson: LessonDetail, fromCache: boolean): LessonPlayerState {
  const current = resumeStepIndex(lesson);
  const done = lesson.progress?.completedStepCount ?? 0;
  return new LessonPlayerState({
    lesson,
    fromCache,
    current,
    furthest: current,
    completed: new Set(Array.from(lesson.steps.keys()).filter((step) => step < done)),
    resumedFrom: current > 0 ? current : null,
  });
}

export const resumeStepIndex = ({ steps, progress }: LessonDetail): number =>
  Math.max(0, Math.min(progress?.currentStep ?? 0, steps.length - 1));

export const lessonStepCount = ({ lesson }: LessonPlayerState): number => lesson?.steps.length ?? 0;

export const currentLessonStep = ({ lesson, current }: LessonPlayerState): LessonStep | null =>
  lesson?.steps[current] ?? null;

export const isLastLessonStep = (state: LessonPlayerState): boolean =>
  lessonStepCount(state) > 0 && state.current >= lessonStepCount(state) - 1;

/** Whether an exercise keeps the learner here. What they have passed once lets them through again. */
export function hasUnsatisfiedGate(state: LessonPlayerState): boolean {
  if (state.current < state.furthest) return false;
  const blocks = currentLessonStep(state)?.blocks ?? [];
  return blocks.some(
    ({ block, blockIndex }) => mustBePassed(block) && !state.satisfiedGates.has(blockIndex),
  );
}

/** Whether the learner would pass over an exercise by going on. */
export const hasOpenExercise = (state: LessonPlayerState): boolean =>
  state.current >= state.furthest &&
  (currentLessonStep(state)?.blocks ?? []).some(
    ({ block, blockIndex }) =>
      (exercises.has(block.is) || block.is === 'ReadingDrillBlock') &&
      !state.satisfiedGates.has(blockIndex),
  );

const exercises: ReadonlySet<LessonBlockName> = new Set<LessonBlockName>([
  'KanaDrillBlock',
  'TrueFalseBlock',
  'ListeningPickBlock',
  'ComicBubbleFillBlock',
  'PersonaDrillBlock',
]);

/** Whether answers on this step would be lost. */
export const lessonNeedsLeaveConfirm = (state: LessonPlayerState): boolean =>
  !state.finished &&
  !state.completed.has(state.current) &&
  (currentLessonStep(state)?.blocks ?? []).some(
    ({ block }) => exercises.has(block.is) || block.is === 'SelfIntroBuilderBlock',
  );
