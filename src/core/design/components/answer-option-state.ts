import type { AnswerOptionState } from '../../models/design';

/** What an answer option looks like, from the right value, the learner's choice and what is known yet. */
export function answerOptionStateFor<T>({
  value,
  chosen,
  correct,
  revealed,
  pending = false,
}: {
  value: T;
  chosen: T | null | undefined;
  /** Absent where only the server knows. */
  correct: T | null | undefined;
  revealed: boolean;
  pending?: boolean;
}): AnswerOptionState {
  const isChosen = chosen === value;
  const isRight = correct === value;
  if (!revealed) return isChosen ? (pending ? 'pending' : 'selected') : 'idle';
  if (correct === null || correct === undefined) return isChosen ? 'selected' : 'dimmed';
  if (isChosen) return isRight ? 'correct' : 'wrong';
  return isRight ? 'missed' : 'dimmed';
}
