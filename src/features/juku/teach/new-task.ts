import { draft } from '../../../core/data/draft';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { readJsonInt, textOrNull, type JsonObject } from '../../../core/records/json/values';
import { isoText, type Time } from '../../../core/records/time';
import { AssignmentTargetKind, targetKinds } from '../data/target-kinds';

/** A task as its Sensei has it so far. */
export interface NewTask {
  readonly title: string;
  readonly instructions: string;
  readonly kind: AssignmentTargetKind;
  readonly threshold: number;
  /** Null: whatever level it is. */
  readonly level: JlptLevel | null;
  readonly dueAt: Time | null;
}

export const emptyTask: NewTask = {
  title: '',
  instructions: '',
  kind: 'srsWordsMastered',
  threshold: 10,
  level: null,
  dueAt: null,
};

/** By the class. */
export const taskDraft = draft(
  'task',
  ({ title, instructions, kind, threshold, level, dueAt }): NewTask => ({
    title: textOrNull(title) ?? emptyTask.title,
    instructions: textOrNull(instructions) ?? emptyTask.instructions,
    kind: AssignmentTargetKind.members.find((one) => one === kind) ?? emptyTask.kind,
    threshold: readJsonInt(threshold) ?? emptyTask.threshold,
    level: JlptLevel.members.find((one) => one === level) ?? emptyTask.level,
    dueAt: readJsonInt(dueAt),
  }),
);

/** A draft may be older than its date. */
export const withoutPastDate = (task: NewTask, now: Time): NewTask =>
  task.dueAt !== null && task.dueAt <= now ? { ...task, dueAt: null } : task;

/** What another kind cannot have is cut down to what it can. */
export function withKind(task: NewTask, kind: AssignmentTargetKind): NewTask {
  const target = targetKinds.get(kind);
  const threshold = Math.min(task.threshold, target?.max ?? task.threshold);
  return { ...task, kind, threshold, level: target?.hasLevel ? task.level : null };
}

/** What the server is sent; null while it could not take the task. */
export function buildAssignmentBody(task: NewTask): JsonObject | null {
  const title = task.title.trim();
  const instructions = task.instructions.trim();
  const target = targetKinds.get(task.kind);
  if (title.length < 2 || !target?.isOffered) return null;
  if (task.threshold < 1 || task.threshold > target.max) return null;
  return {
    type: 'PRACTICE_TARGET',
    title,
    ...(instructions && { instructions }),
    targetKind: AssignmentTargetKind.wire[task.kind],
    targetThreshold: task.threshold,
    ...(task.level && { targetLevel: JlptLevel.wire[task.level] }),
    ...(task.dueAt !== null && { dueAt: isoText(task.dueAt) }),
  };
}
