import { JlptLevel } from '../../../core/models/jlpt-level';
import { AssignmentTargetKind } from '../../../core/models/juku';
import type { JsonBody } from '../../../core/network/engine';
import { isoText, type Time } from '../../../core/records/time';
import { targetKinds } from '../data/target-kinds';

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

/** What another kind cannot have is cut down to what it can. */
export function withKind(task: NewTask, kind: AssignmentTargetKind): NewTask {
  const target = targetKinds.get(kind);
  const threshold = Math.min(task.threshold, target?.max ?? task.threshold);
  return { ...task, kind, threshold, level: target?.hasLevel ? task.level : null };
}

/** What the server is sent; null while it could not take the task. */
export function buildAssignmentBody(task: NewTask): JsonBody | null {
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
