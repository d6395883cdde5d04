import { useState } from 'react';

import { AnswerChoiceGroup } from '../../../core/design/components/answer-choice-group';
import { Button } from '../../../core/design/components/button';
import { JapaneseInputField } from '../../../core/design/components/japanese-input-field';
import { JpText } from '../../../core/design/components/jp-text';
import { LiveRegion } from '../../../core/practice/live-region';
import { ReadAloud } from '../../../core/practice/read-aloud';
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { useText, useUiLocale } from '../../../core/text/language';
import type { ClozeItem } from '../kinds/grammar-card';
import {
  acceptsTypedClozeAnswer,
  clozeSegments,
  clozeText,
  correctClozeChoiceIndex,
  openBlank,
  type ClozeAnswer,
} from './cloze-answer';

import styles from './card-face.module.css';

/** A sentence to fill in. It reports once what the answer was. */
export function ClozeQuestion({
  cloze,
  isSaid,
  onAnswered,
}: {
  cloze: ClozeItem;
  isSaid: boolean;
  onAnswered: (answer: ClozeAnswer) => void;
}) {
  const t = useText();
  const mode = usePreference(preferences.grammarInput);
  const [isAnswered, setAnswered] = useState(false);
  const answer = (given: ClozeAnswer) => {
    if (isAnswered) return;
    setAnswered(true);
    onAnswered(given);
  };
  return (
    <div className={styles.cloze}>
      <p className={styles.task}>{t('Fill the blank', 'Isi bagian yang kosong')}</p>
      <ReadAloud isNow={isSaid} japanese={clozeText(cloze, false)}>
        <JpText
          segments={clozeSegments(cloze, openBlank)}
          slot="carrier"
          size={20}
          textAlign="center"
        />
      </ReadAloud>
      <Translation of={cloze} isSaid={isSaid} />
      {mode === 'choose' && cloze.choices.length > 0 ? (
        <Choices cloze={cloze} onAnswered={answer} />
      ) : (
        <TypedAnswer cloze={cloze} isAnswered={isAnswered} onAnswered={answer} />
      )}
      <Button
        look="plain"
        disabled={isAnswered}
        onTap={() => answer({ given: null, isCorrect: false })}
      >
        {t('Show answer', 'Lihat jawaban')}
      </Button>
    </div>
  );
}

/** Without it several answers would fit: it is heard with the sentence. */
function Translation({ of, isSaid }: { of: ClozeItem; isSaid: boolean }) {
  const translation = useUiLocale() === 'id' ? (of.id ?? of.en) : (of.en ?? of.id);
  return (
    translation && (
      <>
        <p aria-hidden="true" className={styles.translation}>
          {translation}
        </p>
        <LiveRegion text={isSaid ? translation : null} />
      </>
    )
  );
}

type AnswerProps = Omit<Parameters<typeof ClozeQuestion>[0], 'isSaid'>;

function Choices({ cloze, onAnswered }: AnswerProps) {
  const t = useText();
  const [selected, select] = useState<number | null>(null);
  return (
    <AnswerChoiceGroup
      label={t('Answers', 'Jawaban')}
      columns={cloze.choices.every(({ length }) => length <= 4) ? 2 : 1}
      choices={cloze.choices.map((choice, index) => {
        const reading = cloze.choicesReading[index];
        const isNews = reading !== undefined && reading !== choice;
        return { value: index, label: choice, isJapanese: true, reading: isNews ? reading : null };
      })}
      selected={selected}
      revealed={selected !== null}
      correct={selected === null ? null : correctClozeChoiceIndex(cloze)}
      onSelect={(index) => {
        if (selected !== null) return;
        select(index);
        const isCorrect = index === correctClozeChoiceIndex(cloze);
        onAnswered({ given: cloze.choices[index] ?? null, isCorrect });
      }}
    />
  );
}

function TypedAnswer({ cloze, isAnswered, onAnswered }: AnswerProps & { isAnswered: boolean }) {
  const t = useText();
  const [typed, setTyped] = useState('');
  const isEmpty = typed.trim() === '';
  const check = () => {
    const isCorrect = acceptsTypedClozeAnswer(cloze, typed);
    if (!isEmpty) onAnswered({ given: typed.trim(), isCorrect });
  };
  return (
    <>
      <JapaneseInputField
        value={typed}
        onChange={setTyped}
        hint={t('Type the answer...', 'Ketik jawabannya...')}
        enabled={!isAnswered}
        onSubmitted={check}
      />
      <Button wide disabled={isAnswered || isEmpty} onTap={check}>
        {t('Check', 'Cek')}
      </Button>
    </>
  );
}
