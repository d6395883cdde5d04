import { useState } from 'react';

interface Answered<Answer> {
  /** The question on show; after the last one, how many there were. */
  readonly index: number;
  readonly answer: Answer | null;
  /** Null until the question has its answer. */
  readonly isRight: boolean | null;
  readonly rightCount: number;
  readonly inARow: number;
}

export interface ExerciseRun<Answer> extends Answered<Answer> {
  readonly judge: (answer: Answer, isRight: boolean) => void;
  readonly next: () => void;
  readonly restart: () => void;
}

const start = { index: 0, answer: null, isRight: null, rightCount: 0, inARow: 0 };

/** Questions one after the other, each answered once. It lasts as long as the view that asks them. */
export function useExerciseRun<Answer>(): ExerciseRun<Answer> {
  const [run, change] = useState<Answered<Answer>>(start);
  return {
    ...run,
    judge: (answer: Answer, isRight: boolean) =>
      change((now) => (now.isRight === null ? judged(now, answer, isRight) : now)),
    /** Two quick presses are one: the second finds a question without an answer. */
    next: () =>
      change((now) =>
        now.isRight === null ? now : { ...now, index: now.index + 1, answer: null, isRight: null },
      ),
    restart: () => change(start),
  };
}

const judged = <Answer>(
  run: Answered<Answer>,
  answer: Answer,
  isRight: boolean,
): Answered<Answer> => ({
  ...run,
  answer,
  isRight,
  rightCount: run.rightCount + (isRight ? 1 : 0),
  inARow: isRight ? run.inARow + 1 : 0,
});
