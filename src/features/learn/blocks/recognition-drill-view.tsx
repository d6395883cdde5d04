import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';

import { Button } from '../../../core/design/components/button';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { StudySheet } from '../../../core/design/components/study-sheet';
import { scrollBehavior } from '../../../core/design/motion/scroll-behavior';
import { kanaPoolFor } from '../../../core/text/kana-table';
import { useText } from '../../../core/text/language';
import { useExerciseRun } from './exercise-run';
import type { LessonBlockViewProps } from './lesson-block-context';
import {
  drillAccuracy,
  drillQuestionCount,
  drillQuestions,
  type RecognitionDrillQuestion,
} from './recognition-drill';
import { DrillAnswer } from './recognition-drill-answer';
import {
  DrillHeader,
  DrillIntro,
  DrillProgress,
  RecognitionDrillResult,
} from './recognition-drill-parts';
import { useWhenDone } from './when-done';

import styles from './recognition-drill.module.css';

/** A quick quiz on kana. Where it is a gate, the lesson goes on once enough of it was right. */
export function RecognitionDrillView(props: LessonBlockViewProps<'KanaDrillBlock'>) {
  const { block, blockIndex, context } = props;
  const t = useText();
  const [pool] = useState(() => kanaPoolFor(block.chart));
  const [questions, ask] = useState<readonly RecognitionDrillQuestion[]>([]);
  const run = useExerciseRun<string>();
  const drill = useRef<HTMLDivElement>(null);
  const count = drillQuestionCount(block, pool);
  const question = questions[run.index];
  const isDone = questions.length > 0 && !question;
  const accuracy = drillAccuracy(run.rightCount, questions.length);
  // A drill without kana has nothing to ask, and must not hold anybody.
  const isPassed = pool.length === 0 || (isDone && accuracy >= block.passAccuracy);
  useWhenDone(isPassed, () => context.onGatePassed(blockIndex));
  if (pool.length === 0) return null;

  const startRecognitionDrill = () => {
    flushSync(() => {
      ask(drillQuestions(pool, count));
      run.restart();
    });
    // On a low screen the answers would begin below the edge.
    drill.current?.scrollIntoView({ block: 'nearest', behavior: scrollBehavior() });
  };
  const mode = block.modes[run.index % block.modes.length];
  return (
    <div ref={drill} className={questions.length > 0 ? styles.running : styles.drill}>
      <StudySheet
        head={
          <>
            <DrillHeader block={block} />
            {question && <DrillProgress run={run} count={questions.length} />}
          </>
        }
        foot={
          question ? (
            <DrillAnswer key={run.index} question={question} mode={mode} run={run} />
          ) : (
            <Button look={isDone ? 'line' : 'fill'} wide onTap={startRecognitionDrill}>
              {isDone ? t('Retry', 'Ulangi latihan') : t('Start drill', 'Mulai latihan')}
            </Button>
          )
        }
      >
        <div aria-live="polite" className={styles.asked}>
          {question ? (
            <PracticeSquares text={question.entry.kana} size={88} />
          ) : isDone ? (
            <RecognitionDrillResult accuracy={accuracy} passAccuracy={block.passAccuracy} />
          ) : (
            <DrillIntro pool={pool} count={count} />
          )}
        </div>
      </StudySheet>
    </div>
  );
}
