import { useState } from 'react';

import { useText } from '../../../core/text/language';
import { Exercise } from './exercise';
import type { LessonBlockViewProps } from './lesson-block-context';
import {
  comboKey,
  comboTotal,
  firstChoices,
  patternSentence,
  patternTranslation,
} from './pattern-matrix';
import { PatternSentence } from './pattern-sentence';
import { SpeakButton } from './speak-button';
import { SubstitutionAlternatives } from './substitution-alternatives';

import styles from './pattern-matrix.module.css';

/** One sentence, many ways: the learner swaps its parts and hears what comes out. */
export function PatternMatrixView({ block, context }: LessonBlockViewProps<'PatternMatrixBlock'>) {
  const t = useText();
  const [choices, choose] = useState(() => firstChoices(block));
  const [triedCombos, addCombo] = useState<ReadonlySet<string>>(() => new Set([comboKey(choices)]));
  const [openSlot, open] = useState<number | null>(null);
  const say = (chosen: typeof choices, isAsked: boolean) =>
    void context.audio.speakLessonText(patternSentence(block, chosen), isAsked);
  const pick = (index: number) => {
    if (openSlot === null) return;
    const chosen = new Map(choices).set(openSlot, index);
    choose(chosen);
    addCombo(new Set(triedCombos).add(comboKey(chosen)));
    open(null);
    say(chosen, false);
  };
  const [tried, total] = [triedCombos.size, comboTotal(block)];
  return (
    <Exercise
      title={t('Substitution drill', 'Latihan substitusi')}
      question={
        <>
          <PatternSentence
            block={block}
            choices={choices}
            openSlot={openSlot}
            onTap={(slot) => open(slot === openSlot ? null : slot)}
          />
          {block.showTranslation && (
            <p className={styles.translation}>{patternTranslation(block, choices)}</p>
          )}
          <div className={styles.foot}>
            <SpeakButton
              label={t('Play sentence', 'Putar kalimat')}
              onTap={() => say(choices, true)}
            />
            <p>
              {t(`${tried} of ${total} combos tried`, `${tried} dari ${total} kombinasi dicoba`)}
            </p>
          </div>
        </>
      }
    >
      {openSlot === null ? (
        <p className={styles.hint}>{t('Tap to swap', 'Ketuk untuk mengganti')}</p>
      ) : (
        <SubstitutionAlternatives
          alternatives={block.slots.find(({ position }) => position === openSlot)?.alternatives}
          chosen={choices.get(openSlot) ?? 0}
          showTranslation={block.showTranslation}
          onPick={pick}
        />
      )}
    </Exercise>
  );
}
