import { QuestionScope } from '../../../core/design/components/furigana';
import { GuidedOnly } from '../../../core/design/density';
import { useText } from '../../../core/text/language';
import { Exercise, ExerciseEnd, SpokenLine } from './exercise';
import { useExerciseRun } from './exercise-run';
import type { LessonBlockViewProps } from './lesson-block-context';
import { LessonJapaneseText } from './lesson-japanese-text';
import { PersonaAnswer } from './persona-answer';
import { SpeakButton } from './speak-button';
import { useWhenDone } from './when-done';

import styles from './persona-drill.module.css';

/** Somebody says something, and the learner answers, by a pick or in writing. */
export function PersonaDrillView({
  block,
  blockIndex,
  context,
}: LessonBlockViewProps<'PersonaDrillBlock'>) {
  const t = useText();
  const run = useExerciseRun<string>();
  const { prompts, patternHint, readings } = block;
  const count = prompts.length;
  useWhenDone(run.index >= count, () => context.onGatePassed(blockIndex));
  if (count === 0) return null;
  const title = t('Question and answer', 'Latihan tanya jawab');
  const prompt = prompts[run.index];
  if (!prompt) {
    const score = `${run.rightCount}/${count}`;
    return (
      <Exercise
        title={title}
        score={score}
        prompt={block.prompt}
        question={<ExerciseEnd result={t(`All done, ${score}`, `Selesai, ${score}`)} />}
      />
    );
  }
  const position = run.index + 1;
  const { cue } = prompt;
  return (
    <Exercise
      title={title}
      score={t(`${position} of ${count}`, `${position} dari ${count}`)}
      prompt={block.prompt}
      question={
        <>
          {patternHint && (
            <GuidedOnly>
              <p className={styles.pattern}>
                {t(`Use the pattern ${patternHint}`, `Pakai pola ${patternHint}`)}
              </p>
            </GuidedOnly>
          )}
          {cue && (
            <SpokenLine
              play={
                <SpeakButton
                  label={t('Play the question', 'Putar pertanyaan')}
                  onTap={() => void context.audio.speakLessonText(cue)}
                />
              }
            >
              <QuestionScope isAnswered={run.isRight !== null}>
                <LessonJapaneseText
                  text={cue}
                  reading={readings.get(cue) ?? null}
                  slot="carrier"
                  size={18}
                />
              </QuestionScope>
            </SpokenLine>
          )}
        </>
      }
    >
      <PersonaAnswer key={run.index} block={block} prompt={prompt} run={run} />
    </Exercise>
  );
}
