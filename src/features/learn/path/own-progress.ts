import { LessonProgress } from '../data/lesson-detail';
import type { LessonStanding } from '../data/lesson-standing';
import {
  LearnActiveNode,
  NodeState,
  type LearnAssessment,
  type LearnLesson,
  type LearnOverview,
  type LearnPath,
  type LearnTrack,
  type LearnUnit,
} from './learn-overview';
import { buildPathNodes, findActiveNodeIndex, type PathNode } from './path-nodes';

type Standings = ReadonlyMap<string, LessonStanding>;

const done = new NodeState({ status: 'done' });
const active = new NodeState({ status: 'active' });

/** The path with what was done on this device, also where the server has not heard of it yet. */
export function withOwnProgress(overview: LearnOverview, standings: Standings): LearnOverview {
  const { path, tracks } = overview;
  if (!path || standings.size === 0) return overview;
  const units = path.units.map((unit) => unitWith(unit, standings));
  const own = withNextNode(path.copy({ units }));
  const progressPct = percentDone(buildPathNodes(own));
  if (progressPct <= path.track.progressPct) return overview.copy({ path: own });
  const summary = path.track.copy({ progressPct });
  const isOfPath = (track: LearnTrack) => track.summary.id === summary.id;
  return overview.copy({
    path: own.copy({ track: summary }),
    tracks: tracks?.map((track) => (isOfPath(track) ? track.copy({ summary }) : track)) ?? null,
  });
}

function percentDone(nodes: readonly { readonly state: NodeState }[]): number {
  const done = nodes.filter(({ state }) => state.status === 'done');
  return nodes.length === 0 ? 0 : Math.floor((done.length / nodes.length) * 100);
}

function unitWith(unit: LearnUnit, standings: Standings): LearnUnit {
  const lessons = unit.lessons.map((lesson) => lessonWith(lesson, standings.get(lesson.id)));
  const isNew = lessons.some(({ state }, at) => state !== unit.lessons[at]?.state);
  if (!isNew) return unit.copy({ lessons });
  const progressPct = percentDone([...lessons, ...(unit.checkpoint ? [unit.checkpoint] : [])]);
  return unit.copy({ lessons, state: progressPct === 100 ? done : unit.state, progressPct });
}

function lessonWith(lesson: LearnLesson, standing: LessonStanding | undefined): LearnLesson {
  const { stepCount, progress } = lesson;
  if (!standing || lesson.state.status === 'done') return lesson;
  const { completedSteps, currentStep } = standing;
  const completedStepCount = Math.max(completedSteps.length, progress?.completedStepCount ?? 0);
  const own = { currentStep, completedStepCount, stepCount, masteredViaTestOut: false };
  return lesson.copy({
    state: completedSteps.includes(stepCount - 1) ? done : lesson.state,
    progress: new LessonProgress(own),
  });
}

/** When the learner's node is done, the next one that is not takes its place. */
function withNextNode(path: LearnPath): LearnPath {
  const nodes = buildPathNodes(path);
  const before = findActiveNodeIndex(nodes, path);
  if (nodes[before]?.state.status !== 'done') return path;
  const isOpen = ({ state }: PathNode) => state.status !== 'done';
  const next = nodes.slice(before).find(isOpen) ?? nodes.find(isOpen);
  if (!next) return path.copy({ activeNode: null });
  const begin = <T extends LearnLesson | LearnAssessment>(one: T): T =>
    one === next.lesson || one === next.assessment ? (one.copy({ state: active }) as T) : one;
  return path.copy({
    activeNode: new LearnActiveNode({ type: next.kind, ref: next.ref }),
    units: path.units.map((unit) =>
      unit.copy({
        lessons: unit.lessons.map(begin),
        checkpoint: unit.checkpoint && begin(unit.checkpoint),
      }),
    ),
    exams: path.exams.map(begin),
  });
}
