import type { Both } from '../../src/core/text/language';
import { checkpointOf, examOf } from './assessments';
import type { Lesson, Track, Unit } from './outline';
import type { Standing } from './standing';

interface PathNode {
  readonly type: 'lesson' | 'checkpoint' | 'exam';
  /** The slug of a lesson, the id of an assessment. */
  readonly ref: string;
  readonly title: Both;
  readonly isDone: boolean;
  /** None for an exam. */
  readonly unit?: Unit;
  readonly lesson?: Lesson;
}

export interface NodeState {
  readonly status: 'locked' | 'unlocked' | 'active' | 'done';
  /** What must be done first. */
  readonly blockedBy?: Both;
}

/**
 * The way through a track. Each node opens the next one, but for those who know more: they choose. What a
 * guest has done is only known to the device: so nothing is locked for guests, and they take no assessments.
 */
export class Path {
  readonly nodes: readonly PathNode[];
  readonly active: PathNode | undefined;

  constructor(
    readonly track: Track,
    private readonly standing: Standing | null,
  ) {
    this.nodes = [...track.units.flatMap((unit) => this.nodesOf(unit)), ...this.exams()];
    this.active = this.nodes.slice(this.start).find((node) => !node.isDone);
  }

  has = (lesson: Lesson): boolean => this.nodes.some((node) => node.lesson === lesson);

  stateOf = (ref: string): NodeState => {
    const at = this.nodes.findIndex((node) => node.ref === ref);
    const node = this.nodes[at];
    if (node?.isDone) return { status: 'done' };
    if (node === this.active) return { status: 'active' };
    const isForAll = node?.type === 'exam' && this.track.kind === 'foundation';
    const isFree = !this.standing || this.standing.isPastLessons;
    const isOpen = isFree || isForAll || this.nodes[at - 1]?.isDone;
    const blockedBy = this.nodes.slice(0, at).findLast(({ isDone }) => !isDone)?.title;
    return isOpen || !blockedBy ? { status: 'unlocked' } : { status: 'locked', blockedBy };
  };

  /** Whoever knows more goes on from the lesson that they have chosen; without one (-1) the exam is next. */
  private get start(): number {
    const { nodes, standing } = this;
    if (!standing?.isPastLessons) return 0;
    return nodes.findIndex(({ lesson }) => lesson && lesson.id === standing.lastLesson);
  }

  private nodesOf(unit: Unit): readonly PathNode[] {
    const { track, standing } = this;
    const lessons = unit.lessons.map((lesson): PathNode => {
      const { slug: ref, title } = lesson;
      const isDone = standing?.at(track, lesson)?.isDone === true;
      return { type: 'lesson', ref, title, isDone, unit, lesson };
    });
    if (!standing) return lessons;
    const { id: ref, title } = checkpointOf(unit);
    const isDone =
      standing.hasPassed(ref) || standing.isSkipped(track, unit) || standing.isKnown(track);
    return [...lessons, { type: 'checkpoint', ref, title, isDone, unit }];
  }

  private exams(): readonly PathNode[] {
    const { track, standing } = this;
    if (!standing) return [];
    const { id: ref, title } = examOf(track);
    const isDone = standing.hasPassedExam(track) || standing.isKnown(track);
    return [{ type: 'exam', ref, title, isDone }];
  }
}
