import { useState } from 'react';

import { AnswerChoiceGroup } from '../../../core/design/components/answer-choice-group';
import { useText } from '../../../core/text/language';
import { completeKana } from '../../../core/text/romaji-typing';
import { asksForLatin, isAcceptedAnswer } from '../../../core/text/typed-answer';
import type { LessonBlockOf } from '../data/lesson-block';
import { AnswerFeedback, FeedbackButton } from './answer-feedback';
import type { ExerciseRun } from './exercise-run';
import { personaOptions } from './persona-options';
import { TypedAnswer } from './typed-answer';

import styles from './persona-drill.module.css';

/** The learner's turn. */
export function PersonaAnswer({
  block,
  prompt,
  run,
}: {
  block: LessonBlockOf<'PersonaDrillBlock'>;
  prompt: LessonBlockOf<'PersonaDrillBlock'>['prompts'][number];
  run: ExerciseRun<string>;
}) {
  const t = useText();
  const [typed, type] = useState('');
  const { expected, explanation } = prompt;
  const isAnswered = run.isRight !== null;
  const isTyped = block.checkType === 'fill';
  const inKana = !asksForLatin([expected]);
  const checkTyped = () => {
    const answer = inKana ? completeKana(typed) : typed;
    type(answer);
    run.judge(answer, isAcceptedAnswer(answer, [expected]));
  };
  return (
    <>
      <div className={styles.turn}>
        <p>{block.turnLabel ?? t('Your turn', 'Giliranmu')}</p>
        {isTyped ? (
          <TypedAnswer
            takesCursor={run.index > 0}
            run={run}
            value={typed}
            onChange={type}
            hint={t('Type your answer…', 'Ketik jawabanmu...')}
            convertRomaji={inKana}
            expected={isAnswered ? expected : null}
            expectedCaption={t('Expected answer', 'Jawaban acuan')}
            onCheck={checkTyped}
          />
        ) : (
          <AnswerChoiceGroup
            label={t('Answer choices', 'Pilihan jawaban')}
            choices={personaOptions(expected, block.distractors).map((value) => ({
              value,
              label: value,
              isJapanese: true,
            }))}
            selected={run.answer}
            correct={expected}
            revealed={isAnswered}
            onSelect={(option) => run.judge(option, option === expected)}
          />
        )}
      </div>
      <AnswerFeedback
        isRight={run.isRight}
        brief={block.prompts.every((one) => !one.explanation)}
        note={explanation}
        ask={
          <FeedbackButton disabled={!isTyped} onTap={checkTyped}>
            {t('Check', 'Periksa')}
          </FeedbackButton>
        }
        action={<FeedbackButton onTap={run.next}>{t('Next', 'Lanjut')}</FeedbackButton>}
      />
    </>
  );
}
