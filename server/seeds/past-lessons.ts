import { isoText, type Time } from '../../src/core/records/time';
import { checkpointOf, examOf } from '../course/assessments';
import { xpOfLesson, xpOfStep } from '../course/lesson-progress';
import { places, tracks, type Place } from '../course/outline';
import type { Standing } from '../course/standing';
import type { Study } from '../study/study';

const day = 86_400_000;

/** All kana, a whole unit of the language, and then the middle of a lesson. */
const lessonsOfSeed = 26;
const begunSteps = 3;

/** Lets a learner have followed the course, a lesson every other day. */
export function learnBefore(
  study: Study,
  standing: Standing,
  now: Time,
  finished = lessonsOfSeed,
): void {
  for (const [index, place] of places.slice(0, finished + 1).entries()) {
    const at = now - (finished + 1 - index) * 2 * day;
    putLesson(study, place, index < finished ? place.lesson.steps.length : begunSteps, at);
  }
  const done = new Set(places.slice(0, finished).map(({ lesson }) => lesson));
  for (const unit of tracks.flatMap(({ units }) => units)) {
    const { id, passingScore } = checkpointOf(unit);
    if (unit.lessons.every((lesson) => done.has(lesson)))
      standing.recordAttempt(id, 90, passingScore);
  }
  const [kana] = tracks;
  const knowsKana = kana?.units.every(({ lessons }) => lessons.every((lesson) => done.has(lesson)));
  if (kana && knowsKana) standing.recordAttempt(examOf(kana).id, 93, examOf(kana).passingScore);
}

function putLesson(study: Study, { lesson }: Place, stepCount: number, at: Time): void {
  const isDone = stepCount === lesson.steps.length;
  study.put('lessonProgress', lesson.id, {
    lessonId: lesson.id,
    startedAt: isoText(at),
    status: isDone ? 'completed' : 'in_progress',
    completedSteps: lesson.steps.slice(0, stepCount).map((_, step) => step),
    currentStep: stepCount,
    masteredViaTestOut: false,
    completedAt: isDone ? isoText(at) : null,
  });
  const xpEarned = xpOfStep * stepCount + (isDone ? xpOfLesson : 0);
  study.progress.report({ xpEarned, lessonsCompleted: isDone ? 1 : 0 }, at);
}
