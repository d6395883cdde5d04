import type { NodeKind } from '../../../core/models/learn';
import { to } from '../../../core/places';
import type { LearnAssessment, LearnLesson, LearnPath, NodeState } from './learn-overview';

/** A lesson or an assessment on the path. */
export interface PathNode {
  readonly kind: NodeKind;
  /** The slug of a lesson, the id of an assessment. */
  readonly ref: string;
  readonly title: string;
  readonly state: NodeState;
  readonly lesson: LearnLesson | null;
  readonly assessment: LearnAssessment | null;
  readonly unitTitle: string | null;
}

export const placeOfNode = ({ kind, ref }: PathNode): string =>
  kind === 'lesson'
    ? to('/learn/lesson/:slug', { slug: ref })
    : to('/learn/assessment/:id', { id: ref });

const lessonNode = (lesson: LearnLesson, unitTitle: string): PathNode => ({
  kind: 'lesson',
  ref: lesson.slug,
  title: lesson.title,
  state: lesson.state,
  lesson,
  assessment: null,
  unitTitle,
});

/** The place says what kind of assessment it is, not what the assessment calls itself. */
export const assessmentNode = (
  assessment: LearnAssessment,
  kind: 'checkpoint' | 'testOut' | 'exam',
  unitTitle: string | null = null,
): PathNode => ({
  kind,
  ref: assessment.assessmentId,
  title: assessment.title,
  state: assessment.state,
  lesson: null,
  assessment,
  unitTitle,
});

/** The path in the order in which it is walked. */
export const buildPathNodes = ({ units, exams }: LearnPath): readonly PathNode[] => [
  ...units.flatMap(({ lessons, checkpoint, title }) => [
    ...lessons.map((lesson) => lessonNode(lesson, title)),
    ...(checkpoint ? [assessmentNode(checkpoint, 'checkpoint', title)] : []),
  ]),
  ...exams.map((exam) => assessmentNode(exam, 'exam')),
];

/** -1 when the learner stands nowhere on the path. */
export const findActiveNodeIndex = (
  nodes: readonly PathNode[],
  { activeNode }: LearnPath,
): number =>
  nodes.findIndex(({ kind, ref }) => kind === activeNode?.type && ref === activeNode.ref);

/** The slugs of the lessons from where the learner is. */
export function lessonsAheadOn(path: LearnPath): readonly string[] {
  const nodes = buildPathNodes(path);
  const ahead = nodes.slice(Math.max(0, findActiveNodeIndex(nodes, path)));
  return ahead.filter(({ kind }) => kind === 'lesson').map(({ ref }) => ref);
}
