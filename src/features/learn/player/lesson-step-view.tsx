import { memo, Suspense } from 'react';

import { LoadingStateView } from '../../../core/design/components/states';
import { useText } from '../../../core/text/language';
import type { LessonBlockContext } from '../blocks/lesson-block-context';
import { LessonBlockFrame } from '../blocks/lesson-block-frame';
import type { LessonDetail } from '../data/lesson-detail';
import type { LessonStep } from '../data/lesson-steps';
import { LessonMascotCue, lessonStepMascotCue } from './lesson-mascot-cue';

import styles from './lesson-player.module.css';

interface LessonStepViewProps {
  readonly lesson: LessonDetail;
  readonly step: LessonStep;
  /** Counted from 1. */
  readonly stepNumber: number;
  readonly context: LessonBlockContext;
}

/** All blocks of a step, one below the other. They appear together. */
export const LessonStepView = memo(function LessonStepView({
  lesson,
  step,
  stepNumber,
  context,
}: LessonStepViewProps) {
  const t = useText();
  const noteOf = (index: number) =>
    lesson.notes.find(({ blockIndex }) => blockIndex === index)?.content ?? null;
  const cue = lessonStepMascotCue(step, lesson.steps.length);
  return (
    <Suspense
      fallback={<LoadingStateView label={t(`Step ${stepNumber}`, `Langkah ${stepNumber}`)} />}
    >
      <div className={styles.step}>
        {cue && (
          <div className={styles.cue}>
            <LessonMascotCue state={cue} />
          </div>
        )}
        {step.blocks.map(({ block, blockIndex }) => (
          <LessonBlockFrame
            key={blockIndex}
            block={block}
            blockIndex={blockIndex}
            context={context}
            stepNumber={stepNumber}
            stepCount={lesson.steps.length}
            note={noteOf(blockIndex)}
          />
        ))}
      </div>
    </Suspense>
  );
});
