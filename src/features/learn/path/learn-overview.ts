import { JlptLevel, parseJlptLevel } from '../../../core/models/jlpt-level';
import { NodeKind } from '../../../core/models/learn';
import { enumeration } from '../../../core/records/enumeration';
import {
  clamped,
  droppingReader,
  from,
  lenientReader,
  listOf,
  listOrNull,
  needed,
  or,
  type Rule,
} from '../../../core/records/json/readers';
import {
  isTrue,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
} from '../../../core/records/json/values';
import { flag, int, list, optional, text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import {
  LessonProgress,
  NodeLockReason,
  NodeStatus,
  readLessonProgress,
} from '../data/lesson-detail';

export const TrackKind = enumeration('TrackKind', [
  'foundation',
  'grammar',
  'kanji',
  'vocab',
  'unknown',
]);
export type TrackKind = OneOf<typeof TrackKind>;

/** As the server names a learning track, such as N5. */
export class TrackCode extends record('TrackCode', { code: text }) {
  override toString(): string {
    return `TrackCode(${this.code})`;
  }
}

/** Whether the learner may begin something, and what comes before it. */
export class NodeState extends record('NodeState', {
  status: NodeStatus,
  lockReason: optional(NodeLockReason),
  blockedByTitle: optional(text),
}) {}

export class LearnTrackSummary extends record('LearnTrackSummary', {
  id: text,
  level: TrackCode,
  kind: TrackKind,
  title: text,
  state: NodeState,
  progressPct: int,
  baseLevel: optional(JlptLevel),
  description: optional(text),
}) {}

export class LearnTrack extends record('LearnTrack', {
  summary: LearnTrackSummary,
  order: int,
  unitCount: int,
  examCount: int,
}) {}

export class LearnLesson extends record('LearnLesson', {
  id: text,
  slug: text,
  title: text,
  description: text,
  estimatedMinutes: int,
  orderInUnit: int,
  stepCount: int,
  state: NodeState,
  progress: optional(LessonProgress),
}) {}

class LearnAttempt extends record('LearnAttempt', {
  passed: flag,
  attempts: int,
  bestScore: optional(int),
}) {}

export class LearnAssessment extends record('LearnAssessment', {
  kind: NodeKind,
  assessmentId: text,
  title: text,
  questionCount: int,
  /** In percent. */
  passingScore: int,
  state: NodeState,
  slug: optional(text),
  durationMinutes: optional(int),
  attempt: optional(LearnAttempt),
}) {}

export class LearnUnit extends record('LearnUnit', {
  id: text,
  slug: text,
  title: text,
  description: text,
  order: int,
  state: NodeState,
  progressPct: int,
  lessons: list(LearnLesson),
  testOut: optional(LearnAssessment),
  checkpoint: optional(LearnAssessment),
}) {}

/** Where the learner stands. `ref` is the slug of a lesson, or the id of an assessment. */
export class LearnActiveNode extends record('LearnActiveNode', {
  type: NodeKind,
  ref: text,
  lessonStep: optional(int),
}) {}

export class LearnPath extends record('LearnPath', {
  track: LearnTrackSummary,
  units: list(LearnUnit),
  exams: list(LearnAssessment),
  activeNode: optional(LearnActiveNode),
}) {}

export class LearnContinue extends record('LearnContinue', {
  level: TrackCode,
  activeNode: LearnActiveNode,
  track: LearnTrackSummary,
}) {}

/** All tracks, and the path of one of them. */
export class LearnOverview extends record('LearnOverview', {
  authenticated: flag,
  /** Null when the server did not say; that is not the same as none. */
  tracks: optional(list(LearnTrack)),
  path: optional(LearnPath),
  resume: optional(LearnContinue),
}) {}

const orEmpty = or(stringOrNull, '');
const readPercent = clamped(readJsonIntOrZero, 0, 100);

export const parseTrackCode = (value: unknown): TrackCode | null => {
  const code = stringOrNull(value);
  return code === null ? null : new TrackCode({ code });
};

const locked = new NodeState({ status: 'locked' });
const readNodeState = or(
  droppingReader(NodeState, {
    status: or(NodeStatus.fromWire, 'locked'),
    lockReason: NodeLockReason.fromWire,
    blockedByTitle: (_, _key, { lockDetails }) =>
      stringOrNull(mapOrEmpty(lockDetails).blockedByTitle),
  }),
  locked,
);

/** Its title, else what it is called in addresses. */
const titleOr =
  (name: string): Rule<string> =>
  (title, _key, json) =>
    stringOrNull(title) ?? stringOrNull(json[name]) ?? '';

const parseNodeKind = or(NodeKind.fromWire, 'unknown');

const readTrackSummary = droppingReader(LearnTrackSummary, {
  id: needed(stringOrNull),
  level: needed(parseTrackCode),
  kind: or(TrackKind.fromWire, 'unknown'),
  title: titleOr('level'),
  state: readNodeState,
  progressPct: readPercent,
  baseLevel: parseJlptLevel,
  description: stringOrNull,
});

const readTrack = droppingReader(LearnTrack, {
  summary: needed((_, _key, json) => readTrackSummary(json)),
  order: readJsonIntOrZero,
  unitCount: readJsonIntOrZero,
  examCount: readJsonIntOrZero,
});

const readLesson = droppingReader(LearnLesson, {
  id: needed(stringOrNull),
  slug: needed(stringOrNull),
  title: titleOr('slug'),
  description: orEmpty,
  estimatedMinutes: readJsonIntOrZero,
  orderInUnit: readJsonIntOrZero,
  stepCount: readJsonIntOrZero,
  state: readNodeState,
  progress: readLessonProgress,
});

const readAttempt = droppingReader(LearnAttempt, {
  passed: isTrue,
  attempts: readJsonIntOrZero,
  bestScore: readJsonInt,
});

const readLearnAssessment = droppingReader(LearnAssessment, {
  kind: parseNodeKind,
  assessmentId: needed(stringOrNull),
  title: orEmpty,
  questionCount: readJsonIntOrZero,
  passingScore: readJsonIntOrZero,
  state: readNodeState,
  slug: stringOrNull,
  durationMinutes: readJsonInt,
  attempt: readAttempt,
});

const readUnit = droppingReader(LearnUnit, {
  id: needed(stringOrNull),
  slug: needed(stringOrNull),
  title: titleOr('slug'),
  description: orEmpty,
  order: readJsonIntOrZero,
  state: readNodeState,
  progressPct: readPercent,
  lessons: listOf(readLesson),
  testOut: readLearnAssessment,
  checkpoint: readLearnAssessment,
});

const readActiveNode = droppingReader(LearnActiveNode, {
  type: parseNodeKind,
  ref: needed(stringOrNull),
  lessonStep: readJsonInt,
});

const readLearnPath = droppingReader(LearnPath, {
  track: needed(readTrackSummary),
  units: listOf(readUnit),
  exams: listOf(readLearnAssessment),
  activeNode: readActiveNode,
});

const readLearnContinue = droppingReader(LearnContinue, {
  level: needed(parseTrackCode),
  activeNode: needed(readActiveNode),
  track: needed(readTrackSummary),
});

/** Never fails: what is damaged takes its default or is left out. */
export const readLearnOverview = lenientReader(LearnOverview, {
  authenticated: isTrue,
  tracks: listOrNull(readTrack),
  path: readLearnPath,
  resume: from('continue', readLearnContinue),
});
