import { answerOptionStateFor } from '../../../core/design/components/answer-option-state';
import { AnswerOptionTile } from '../../../core/design/components/answer-option-tile';
import { QuestionScope } from '../../../core/design/components/furigana';
import { useText } from '../../../core/text/language';
import { AnswerFeedback, FeedbackButton } from './answer-feedback';
import { Exercise, ExerciseEnd, SpokenLine } from './exercise';
import { useExerciseRun } from './exercise-run';
import type { LessonBlockViewProps } from './lesson-block-context';
import { LessonJapaneseText } from './lesson-japanese-text';
import { SpeakButton } from './speak-button';
import { useWhenDone } from './when-done';

import styles from './exercise.module.css';

/** Statements, one after the other: is it so? */
export function TrueFalseView({
  block,
  blockIndex,
  context,
}: LessonBlockViewProps<'TrueFalseBlock'>) {
  const t = useText();
  const run = useExerciseRun<boolean>();
  const { statements, readings } = block;
  useWhenDone(run.index >= statements.length, () => context.onGatePassed(blockIndex));
  if (statements.length === 0) return null;
  const heading = {
    title: t('True or false?', 'Benar atau salah?'),
    score: `${run.rightCount}/${statements.length}`,
  };
  const statement = statements[run.index];
  // In quotes, or a false one would read like the answer.
  const meaning = statement?.translation ? `“${statement.translation}”` : null;
  if (!statement) {
    const [right, count] = [run.rightCount, statements.length];
    return (
      <Exercise
        {...heading}
        question={
          <ExerciseEnd
            result={t(`${right} of ${count} correct.`, `Benar ${right} dari ${count}.`)}
            onAgain={run.restart}
          />
        }
      />
    );
  }
  return (
    <Exercise
      {...heading}
      question={
        <SpokenLine
          play={
            <SpeakButton
              label={t('Play the statement', 'Putar pernyataan')}
              onTap={() => void context.audio.speakLessonText(statement.japanese)}
            />
          }
        >
          <QuestionScope isAnswered={run.isRight !== null}>
            <LessonJapaneseText
              text={statement.japanese}
              reading={readings.get(statement.japanese) ?? null}
              slot="carrier"
              size={18}
            />
          </QuestionScope>
        </SpokenLine>
      }
    >
      <div className={styles.pair}>
        {[true, false].map((value) => (
          <AnswerOptionTile
            key={`${value}`}
            state={answerOptionStateFor({
              value,
              chosen: run.answer,
              correct: statement.isTrue,
              revealed: run.isRight !== null,
            })}
            onTap={() => run.judge(value, value === statement.isTrue)}
          >
            {value ? t('True', 'Benar') : t('False', 'Salah')}
          </AnswerOptionTile>
        ))}
      </div>
      <AnswerFeedback
        isRight={run.isRight}
        brief={statements.every(({ translation }) => !translation)}
        note={meaning}
        action={<FeedbackButton onTap={run.next}>{t('Continue', 'Lanjut')}</FeedbackButton>}
      />
    </Exercise>
  );
}
