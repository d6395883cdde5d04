import { isoText } from '../../src/core/records/time';
import type { Learner, World } from '../shared/world';
import { firstLevelOf } from '../study/new-card-order';
import type { Study } from '../study/study';
import { examOf, subjects, testOutOf } from './assessments';
import { places, tracks, type Lesson, type Track, type Unit } from './outline';

/** What a learner has made of an assessment. */
interface Attempts {
  readonly passed: boolean;
  readonly attempts: number;
  readonly bestScore: number;
  /** Of the last one. Older files do not say it. */
  readonly at?: string;
}

interface LessonStanding {
  readonly isDone: boolean;
  readonly currentStep: number;
  readonly completedSteps: readonly number[];
  readonly masteredViaTestOut: boolean;
}

/** Where a learner stands in the course. */
export class Standing {
  /** All lessons are of N5: others know more, and choose from them what they like. */
  readonly isPastLessons: boolean;
  private readonly stored: { [assessmentId: string]: Attempts };

  constructor(
    world: World,
    learner: Learner,
    private readonly study: Study,
  ) {
    this.isPastLessons = firstLevelOf(learner) !== 'N5';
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
    if (!progress && !this.isKnown(track)) return null;
    const isDone = this.isKnown(track);
    const currentStep = Number(progress?.currentStep ?? 0);
    return { isDone, currentStep, completedSteps: known, masteredViaTestOut };
  }

  /** The id of the lesson in which they did something last. */
  get lastLesson(): string | undefined {
    return this.latestLesson?.id;
  }

  /** Where they did something last: in a lesson, or in a test. */
  get lastTrack(): Track | undefined {
    const [test] = Object.entries(this.stored)
      .map(([id, { at = '' }]) => ({ id, at }))
      .sort((a, b) => b.at.localeCompare(a.at));
    const lesson = this.latestLesson;
    return test && test.at >= (lesson?.updatedAt ?? '')
      ? subjects.find(({ assessment }) => assessment.id === test.id)?.track
      : places.find((place) => place.lesson.id === lesson?.id)?.track;
  }

  isSkipped = (track: Track, unit: Unit): boolean =>
    this.hasPassed(testOutOf(unit).id) || this.hasPassedExam(track);

  /** An exam stands for all that comes before it, in earlier tracks as well. */
  hasPassedExam = (track: Track): boolean =>
    tracks.slice(tracks.indexOf(track)).some((one) => this.hasPassed(examOf(one).id));

  /** Whoever reads sentences can read kana. */
  isKnown = ({ kind }: Track): boolean => kind === 'foundation' && this.isPastLessons;

  attemptsAt = (assessmentId: string): Attempts | null => this.stored[assessmentId] ?? null;

  hasPassed = (assessmentId: string): boolean => this.stored[assessmentId]?.passed === true;

  /** Those that let learners leave out lessons. */
  get passedTests(): readonly string[] {
    const tests = subjects.filter(({ assessment }) => assessment.kind !== 'checkpoint');
    return tests.map(({ assessment }) => assessment.id).filter(this.hasPassed);
  }

  /** Both scores in percent. Tells whether it was passed for the first time. */
  recordAttempt(assessmentId: string, score: number, passingScore: number): boolean {
    const before = this.attemptsAt(assessmentId);
    const hasPassedNow = score >= passingScore && !before?.passed;
    this.stored[assessmentId] = {
      passed: hasPassedNow || before?.passed === true,
      attempts: (before?.attempts ?? 0) + 1,
      bestScore: Math.max(score, before?.bestScore ?? 0),
      at: isoText(Date.now()),
    };
    return hasPassedNow;
  }

  private get latestLesson() {
    return this.study.rowsOf('lessonProgress').toSorted((a, b) => b.version - a.version)[0];
  }
}
