import { useState } from 'react';

import { AnswerChoiceGroup } from '../../../core/design/components/answer-choice-group';
import { useText } from '../../../core/text/language';
import type { KanaDrillMode } from '../data/script-blocks';
import { AnswerFeedback, FeedbackButton } from './answer-feedback';
import type { ExerciseRun } from './exercise-run';
import { judgeTypedRomaji, type RecognitionDrillQuestion } from './recognition-drill';
import { TypedAnswer } from './typed-answer';

import styles from './recognition-drill.module.css';

/** How a kana sounds, picked or typed. */
export function DrillAnswer({
  question,
  mode,
  run,
}: {
  question: RecognitionDrillQuestion;
  mode: KanaDrillMode | undefined;
  run: ExerciseRun<string>;
}) {
  const t = useText();
  const [typed, type] = useState('');
  const { entry, options } = question;
  const isAnswered = run.isRight !== null;
  const checkTypedKana = () => run.judge(typed.trim(), judgeTypedRomaji(entry, typed));
  return (
    <div className={styles.answer}>
      <div className={styles.answerRoom}>
        {mode === 'typing' ? (
          <TypedAnswer
            takesCursor
            run={run}
            value={typed}
            onChange={type}
            hint={t('Recognition drill', 'Latihan mengenal huruf')}
            expected={isAnswered ? entry.romaji : null}
            onCheck={checkTypedKana}
          />
        ) : (
          <AnswerChoiceGroup
            label={t('Answer choices', 'Pilihan jawaban')}
            columns={2}
            choices={options.map((value) => ({ value, label: value }))}
            selected={run.answer}
            correct={isAnswered ? entry.romaji : null}
            revealed={isAnswered}
            onSelect={(option) => run.judge(option, option === entry.romaji)}
          />
        )}
      </div>
      <AnswerFeedback
        brief
        isRight={run.isRight}
        ask={
          mode === 'typing' && (
            <FeedbackButton onTap={checkTypedKana}>{t('Check', 'Periksa')}</FeedbackButton>
          )
        }
        action={<FeedbackButton onTap={run.next}>{t('Continue', 'Lanjut')}</FeedbackButton>}
      />
    </div>
  );
}
