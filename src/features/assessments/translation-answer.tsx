import { useState } from 'react';

import { Button } from '../../core/design/components/button';
import { classes } from '../../core/design/components/classes';
import { ComesIntoSight } from '../../core/design/components/in-sight';
import { JapaneseInputField } from '../../core/design/components/japanese-input-field';
import { JpText } from '../../core/design/components/jp-text';
import { Pressable } from '../../core/design/components/pressable';
import { SlideReveal } from '../../core/design/components/slide-reveal';
import {
  checkIcon,
  closeIcon,
  visibilityIcon,
  visibilityOffIcon,
} from '../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../core/design/icons/icon';
import { useText } from '../../core/text/language';
import { typedText, type AnswerProps, type Variant } from './answer-props';

import styles from './assessment.module.css';

/** Learners judge their own translation, and only beside a good one. */
export function TranslationAnswer(props: AnswerProps<Variant<'translation'>>) {
  const { question, answer, editable, onAnswer } = props;
  const t = useText();
  const [isRevealed, reveal] = useState(false);
  return (
    <div className={styles.translation}>
      <JapaneseInputField
        value={typedText(answer)}
        enabled={editable}
        onChange={onAnswer}
        hint={
          question.direction === 'idToJa'
            ? t('Write in Japanese', 'Tulis dalam bahasa Jepang')
            : t('Write in Indonesian', 'Tulis dalam bahasa Indonesia')
        }
      />
      <p className={styles.text}>
        {t(
          'Check yours against it. Different wording can still be right.',
          'Cocokkan dengan jawabanmu. Susunan kata yang berbeda bisa tetap benar.',
        )}
      </p>
      <Button
        wide
        look="plain"
        icon={isRevealed ? visibilityOffIcon : visibilityIcon}
        aria-expanded={isRevealed}
        onTap={() => reveal(!isRevealed)}
      >
        {isRevealed
          ? t('Hide model answer', 'Sembunyikan contoh jawaban')
          : t('Show model answer', 'Lihat contoh jawaban')}
      </Button>
      <SlideReveal>
        {isRevealed && (
          <ComesIntoSight>
            <div className={styles.revealed}>
              <ModelAnswerText question={question} />
              <SelfGradeChoice {...props} />
            </div>
          </ComesIntoSight>
        )}
      </SlideReveal>
    </div>
  );
}

function ModelAnswerText({ question }: Pick<AnswerProps<Variant<'translation'>>, 'question'>) {
  const { modelAnswer, modelReading, alternativeAnswers } = question;
  const t = useText();
  const others = alternativeAnswers.join(', ');
  return (
    <div className={styles.model}>
      <JpText text={modelAnswer} reading={modelReading} slot="carrier" size={18} />
      {others && (
        <p className={styles.caption}>
          {t(`Other accepted forms: ${others}`, `Bentuk lain yang diterima: ${others}`)}
        </p>
      )}
    </div>
  );
}

function SelfGradeChoice({
  selfGrade,
  editable,
  onSelfGrade,
}: Pick<AnswerProps, 'selfGrade' | 'editable' | 'onSelfGrade'>) {
  const t = useText();
  const toggle = (correct: boolean, icon: IconSource, label: string) => (
    <Pressable
      disabled={!editable}
      selected={selfGrade === correct}
      className={classes(styles.grade, selfGrade === correct && styles.chosen)}
      onTap={() => onSelfGrade(correct)}
    >
      <Icon of={icon} size={18} />
      <span>{label}</span>
    </Pressable>
  );
  return (
    <div className={styles.grades}>
      {toggle(true, checkIcon, t('I got it right', 'Jawabanku benar'))}
      {toggle(false, closeIcon, t('I missed it', 'Jawabanku salah'))}
    </div>
  );
}
