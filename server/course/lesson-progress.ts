import { isoText, type Time } from '../../src/core/records/time';
import type { Json } from '../shared/reply';
import { supplyTaughtCards } from '../study/new-cards';
import type { RowData, Study } from '../study/study';
import type { Lesson } from './outline';
import { cardsOfStep } from './teaching';

export const xpOfStep = 2;
export const xpOfLesson = 50;

/** Keeps that a lesson was begun or a step of it done; what the step teaches becomes cards. */
export function recordStep(study: Study, lesson: Lesson, step: number | null, at: Time) {
  const known: Json = study.find('lessonProgress', lesson.id)?.data ?? begun(lesson.id, at);
  const done = known.completedSteps as readonly number[];
  if (step === null || done.includes(step)) {
    study.put('lessonProgress', lesson.id, known);
    return { lessonId: lesson.id, xpEarned: 0 };
  }
  const completedSteps = [...done, step].sort((a, b) => a - b);
  const progress: RowData = { ...known, completedSteps, currentStep: step + 1 };
  // Who leaves out steps can still finish the lesson: the last one ends it.
  const isFinished = known.completedAt === null && step === lesson.steps.length - 1;
  const end: RowData = isFinished ? { status: 'completed', completedAt: isoText(at) } : {};
  study.put('lessonProgress', lesson.id, { ...progress, ...end });
  const taught = isFinished ? lesson.steps.map((_, index) => index) : [step];
  const cards = taught.flatMap((index) => cardsOfStep(lesson, index));
  supplyTaughtCards(study, cards, at);
  const xpEarned = study.progress.report(
    { xpEarned: xpOfStep + (isFinished ? xpOfLesson : 0), lessonsCompleted: isFinished ? 1 : 0 },
    at,
  );
  return { lessonId: lesson.id, xpEarned };
}

const begun = (lessonId: string, at: Time): RowData => ({
  lessonId,
  startedAt: isoText(at),
  status: 'in_progress',
  completedSteps: [],
  currentStep: 0,
  masteredViaTestOut: false,
  completedAt: null,
});
