import type { Study } from '../shared/study';
import type { Learner, World } from '../shared/world';
import { examOf, testOutOf } from './assessments';
import type { Lesson, Track, Unit } from './outline';

/** What a learner has made of an assessment. */
export interface Attempts {
  readonly passed: boolean;
  readonly attempts: number;
  readonly bestScore: number;
}

export interface LessonStanding {
  readonly isDone: boolean;
  readonly currentStep: number;
  readonly completedSteps: readonly number[];
  readonly masteredViaTestOut: boolean;
}

/** Where a learner stands in the course. */
export class Standing {
  private readonly stored: { [assessmentId: string]: Attempts };

  constructor(
    world: World,
    learner: Learner,
    private readonly study: Study,
  ) {
    this.stored = world.part(learner, 'assessments', () => ({}));
  }

  /** Null before the first step. */
  at(track: Track, lesson: Lesson): LessonStanding | null {
    const progress = this.study.find('lessonProgress', lesson.id)?.data;
    const known = (progress?.completedSteps ?? []) as readonly number[];
    // The last step ends a lesson, also one that was longer when the learner did it.
    const isFinished = progress?.status === 'completed' || known.includes(lesson.steps.length - 1);
    const unit = track.units.find(({ lessons }) => lessons.includes(lesson));
    const masteredViaTestOut = !isFinished && unit !== undefined && this.isSkipped(track, unit);
    if (isFinished || masteredViaTestOut) {
      const completedSteps = lesson.steps.map((_, step) => step);
      return { isDone: true, currentStep: 0, completedSteps, masteredViaTestOut };
    }
    if (!progress) return null;
    const currentStep = Number(progress.currentStep);
    return { isDone: false, currentStep, completedSteps: known, masteredViaTestOut };
  }

  /** The id of the lesson in which they did something last. */
  get lastLesson(): string | undefined {
    const rows = this.study.rowsOf('lessonProgress');
    return rows.toSorted((a, b) => b.version - a.version)[0]?.id;
  }

  /** The exam of the foundation is open from the start, and stands for all that comes before it. */
  isSkipped(track: Track, unit: Unit): boolean {
    const isKnown = track.kind === 'foundation' && this.hasPassed(examOf(track).id);
    return isKnown || this.hasPassed(testOutOf(unit).id);
  }

  attemptsAt = (assessmentId: string): Attempts | null => this.stored[assessmentId] ?? null;

  hasPassed = (assessmentId: string): boolean => this.stored[assessmentId]?.passed === true;

  /** Both scores in percent. Tells whether it was passed for the first time. */
  recordAttempt(assessmentId: string, score: number, passingScore: number): boolean {
    const before = this.attemptsAt(assessmentId);
    const hasPassedNow = score >= passingScore && !before?.passed;
    this.stored[assessmentId] = {
      passed: hasPassedNow || before?.passed === true,
      attempts: (before?.attempts ?? 0) + 1,
      bestScore: Math.max(score, before?.bestScore ?? 0),
    };
    return hasPassedNow;
  }
}
