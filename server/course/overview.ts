import type { UiLocale } from '../../src/core/models/account';
import type { HomeActiveNode } from '../../src/features/home/data/home-summary';
import type { LessonLockState } from '../../src/features/learn/data/lesson-detail';
import type {
  LearnAssessment,
  LearnContinue,
  LearnLesson,
  LearnOverview,
  LearnPath,
  LearnTrack,
  LearnTrackSummary,
  LearnUnit,
} from '../../src/features/learn/path/learn-overview';
import type { Told } from '../shared/reply';
import { checkpointOf, examOf, testOutOf, type Assessment } from './assessments';
import { tracks, type Lesson, type Unit } from './outline';
import { Path, type NodeState } from './path';
import type { Standing } from './standing';

/** The course as one learner sees it. Without a standing it is a guest who looks. */
export class Overview {
  private readonly paths: readonly Path[];

  constructor(
    private readonly standing: Standing | null,
    private readonly locale: UiLocale,
  ) {
    this.paths = tracks.map((track) => new Path(track, standing));
  }

  /** All tracks, and the path of one. Who asks for none gets the first, where newcomers begin. */
  document(level: string | undefined): Told<LearnOverview, 'continue'> {
    const path = this.paths.find(({ track }) => track.code === level) ?? this.paths[0];
    return {
      authenticated: this.standing !== null,
      tracks: this.paths.map((one, order): Told<LearnTrack> => ({
        ...this.summary(one),
        order: order + 1,
      })),
      path: path && this.path(path),
      continue: this.continue,
    };
  }

  /** Where the learner was last; else where there is something left. */
  get continue(): Told<LearnContinue> | null {
    const last = this.standing?.lastTrack;
    const open = this.paths.filter(({ active }) => active !== undefined);
    const path = open.find(({ track }) => track === last) ?? open[0];
    if (!path) return null;
    const { code: level } = path.track;
    return { level, activeNode: this.activeNode(path), track: this.summary(path) };
  }

  /** As the path and the lesson itself show it. */
  lesson(lesson: Lesson): Told<LearnLesson> {
    const path = this.paths.find((one) => one.has(lesson));
    const standing = path && this.standing?.at(path.track, lesson);
    const stepCount = lesson.steps.length;
    return {
      id: lesson.id,
      slug: lesson.slug,
      title: lesson.title[this.locale],
      description: lesson.description[this.locale],
      estimatedMinutes: lesson.minutes,
      stepCount,
      state: this.state(path?.stateOf(lesson.slug)),
      progress: standing && {
        currentStep: standing.currentStep,
        completedStepCount: standing.completedSteps.length,
        stepCount,
        masteredViaTestOut: standing.masteredViaTestOut,
      },
    };
  }

  private summary({ track, nodes, active }: Path): Told<LearnTrack | LearnTrackSummary> {
    return {
      id: `track-${track.kind}`,
      level: track.code,
      kind: track.kind,
      title: track.title[this.locale],
      state: { status: active ? 'active' : 'done' },
      progressPct: percentDone(nodes),
      baseLevel: 'N5',
      unitCount: track.units.length,
      examCount: this.standing ? 1 : 0,
    };
  }

  private path(path: Path): Told<LearnPath> {
    return {
      track: this.summary(path),
      units: path.track.units.map((unit, order) => this.unit(unit, order + 1, path)),
      exams: this.standing ? [this.assessment(examOf(path.track), path.stateOf)] : [],
      activeNode: this.activeNode(path),
    };
  }

  private activeNode({ active, track }: Path): Told<HomeActiveNode> | null {
    if (!active) return null;
    const { type, ref, title, lesson } = active;
    const lessonStep = lesson ? (this.standing?.at(track, lesson)?.currentStep ?? 0) : null;
    return { type, ref, title: title[this.locale], lessonStep };
  }

  private unit(unit: Unit, order: number, path: Path): Told<LearnUnit> {
    const { standing } = this;
    const nodes = path.nodes.filter((node) => node.unit === unit);
    const states = nodes.map(({ ref }) => path.stateOf(ref));
    const state =
      states.find(({ status }) => status === 'active') ??
      states.find(({ status }) => status !== 'done') ??
      states[0];
    return {
      id: `unit-${unit.slug}`,
      slug: unit.slug,
      title: unit.title[this.locale],
      order,
      state: this.state(state),
      progressPct: percentDone(nodes),
      lessons: unit.lessons.map((lesson, at): Told<LearnLesson> => ({
        ...this.lesson(lesson),
        orderInUnit: at + 1,
      })),
      testOut: standing ? this.assessment(testOutOf(unit), () => state) : undefined,
      checkpoint: standing ? this.assessment(checkpointOf(unit), path.stateOf) : undefined,
    };
  }

  private assessment(
    { id, kind, title, questionCount, passingScore, perQuestionSeconds }: Assessment,
    stateOf: (ref: string) => NodeState | undefined,
  ): Told<LearnAssessment> {
    return {
      kind,
      assessmentId: id,
      title: title[this.locale],
      questionCount,
      passingScore,
      durationMinutes: perQuestionSeconds && Math.ceil((perQuestionSeconds * questionCount) / 60),
      state: this.state(stateOf(id)),
      attempt: this.standing?.attemptsAt(id),
    };
  }

  private state(
    { status, blockedBy }: NodeState = { status: 'unlocked' },
  ): Told<LessonLockState, 'lockDetails'> {
    if (!blockedBy) return { status };
    const lockDetails: Told<LessonLockState> = { blockedByTitle: blockedBy[this.locale] };
    return { status, lockReason: 'locked_previous', lockDetails };
  }
}

const percentDone = (nodes: Path['nodes']): number =>
  Math.floor((nodes.filter(({ isDone }) => isDone).length / nodes.length) * 100);
