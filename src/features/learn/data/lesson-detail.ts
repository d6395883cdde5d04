import { enumeration } from '../../../core/records/enumeration';
import {
  droppingReader,
  lenientReader,
  listOf,
  needed,
  or,
  readJsonListOf,
  type Rule,
} from '../../../core/records/json/readers';
import {
  booleanOrNull,
  dateOrNull,
  isTrue,
  jsonObjectOrNull,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
} from '../../../core/records/json/values';
import { flag, int, list, optional, text, time, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { readLessonBlock } from './lesson-block';
import { buildLessonSteps, LessonStep, readStepMetas } from './lesson-steps';

export const NodeStatus = enumeration('NodeStatus', ['locked', 'unlocked', 'active', 'done']);
export type NodeStatus = OneOf<typeof NodeStatus>;

/** Why a node is locked. */
export const NodeLockReason = enumeration('NodeLockReason', { lockedPrevious: 'locked_previous' });
export type NodeLockReason = OneOf<typeof NodeLockReason>;

export class LessonProgress extends record('LessonProgress', {
  /** Where the learner last stood. */
  currentStep: int,
  completedStepCount: int,
  stepCount: int,
  masteredViaTestOut: flag,
  checkPassed: optional(flag),
}) {}

export class LessonLockState extends record('LessonLockState', {
  status: NodeStatus,
  lockReason: optional(NodeLockReason),
  blockedByTitle: optional(text),
}) {}

/** To the lesson before or after. */
export class LessonLink extends record('LessonLink', { slug: text, title: text }) {}

/** What the learner has written to a block. */
class LessonNote extends record('LessonNote', {
  blockIndex: int,
  content: text,
  updatedAt: optional(time),
}) {}

export class LessonDetail extends record('LessonDetail', {
  id: text,
  slug: text,
  title: text,
  description: text,
  level: text,
  unitSlug: text,
  unitTitle: text,
  orderInUnit: int,
  estimatedMinutes: int,
  /** At least one. */
  steps: list(LessonStep),
  /** The assessment that belongs to the lesson. */
  checkId: optional(text),
  notes: list(LessonNote),
  progress: optional(LessonProgress),
  prev: optional(LessonLink),
  next: optional(LessonLink),
  state: LessonLockState,
}) {}

export const lessonDocumentPath = (slug: string): string =>
  `/api/learn/lessons/${encodeURIComponent(slug)}`;

const orEmpty = or(stringOrNull, '');

export const readLessonProgress = droppingReader(LessonProgress, {
  currentStep: readJsonIntOrZero,
  completedStepCount: (count, _key, { completedSteps }) =>
    readJsonInt(count) ?? (Array.isArray(completedSteps) ? completedSteps.length : 0),
  stepCount: readJsonIntOrZero,
  masteredViaTestOut: isTrue,
  checkPassed: booleanOrNull,
});

const readLockState = droppingReader(LessonLockState, {
  status: or(NodeStatus.fromWire, 'locked'),
  lockReason: NodeLockReason.fromWire,
  blockedByTitle: (_, _key, { lockDetails }) =>
    stringOrNull(mapOrEmpty(lockDetails).blockedByTitle),
});
const open = new LessonLockState({ status: 'unlocked' });

const readLink = droppingReader(LessonLink, {
  slug: needed(stringOrNull),
  title: (title, _key, { slug }) => stringOrNull(title) ?? stringOrNull(slug) ?? '',
});

const readNote = droppingReader(LessonNote, {
  blockIndex: needed(readJsonInt),
  content: orEmpty,
  updatedAt: dateOrNull,
});

const steps: Rule<readonly LessonStep[]> = (metas, _key, { content }) => {
  const blocks = readJsonListOf(content, readLessonBlock);
  return buildLessonSteps(readStepMetas(metas, content, blocks.length), blocks);
};

/** Never fails: what is damaged takes its default. */
export const readLessonDetail = lenientReader(LessonDetail, {
  id: orEmpty,
  slug: orEmpty,
  title: orEmpty,
  description: orEmpty,
  level: orEmpty,
  unitSlug: orEmpty,
  unitTitle: orEmpty,
  orderInUnit: readJsonIntOrZero,
  estimatedMinutes: readJsonIntOrZero,
  steps,
  checkId: (_, _key, { check }) => stringOrNull(jsonObjectOrNull(check)?.id),
  notes: listOf(readNote),
  progress: readLessonProgress,
  prev: readLink,
  next: readLink,
  state: or(readLockState, open),
});
