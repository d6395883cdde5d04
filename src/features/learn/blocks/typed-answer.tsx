import { useEffect, useRef, type ComponentProps } from 'react';

import { JapaneseInputField } from '../../../core/design/components/japanese-input-field';
import type { ExerciseRun } from './exercise-run';

type TypedAnswerProps = Omit<
  ComponentProps<typeof JapaneseInputField>,
  'enabled' | 'onSubmitted'
> & {
  readonly run: ExerciseRun<string>;
  readonly onCheck: () => void;
  /** The learner has just asked for this question. */
  readonly takesCursor: boolean;
};

/**
 * Takes an answer from the keyboard, whose Enter checks it and then goes on. The field keeps the cursor
 * until the next one has it: a phone would put its keyboard away, and bring it back for each question.
 */
export function TypedAnswer({ run, onCheck, onChange, takesCursor, ...field }: TypedAnswerProps) {
  const box = useRef<HTMLDivElement>(null);
  const isAnswered = run.isRight !== null;
  useEffect(() => {
    if (takesCursor) box.current?.querySelector('input')?.focus({ preventScroll: true });
  }, [takesCursor]);
  return (
    <div ref={box}>
      <JapaneseInputField
        {...field}
        isRight={run.isRight}
        onChange={(text) => !isAnswered && onChange(text)}
        onSubmitted={isAnswered ? run.next : onCheck}
      />
    </div>
  );
}
