import { useRef, useState, type ReactNode } from 'react';

import { Button } from '../design/components/button';
import { classes } from '../design/components/classes';
import { ComesIntoSight } from '../design/components/in-sight';
import { StudySheet } from '../design/components/study-sheet';
import { both, useText } from '../text/language';
import { useCarriedWord } from './carried-word';
import { useFocusAfter } from './focus-after';
import { LiveRegion } from './live-region';
import { dropWord, type SentenceOrder } from './sentence-order';
import {
  AvailableWords,
  SentenceAnswerRow,
  SentenceRoom,
  type OpenSentence,
  type SentenceWord,
} from './sentence-words';

import styles from './sentence-builder.module.css';

interface SentenceBuilderProps {
  readonly words: readonly SentenceWord[];
  /** Words may still be placed, moved, taken back and sent. */
  readonly enabled: boolean;
  readonly answered: boolean;
  /** What was sent, shown once it is answered. */
  readonly submitted?: readonly string[] | null;
  /** Stands below the sentence once it is answered. */
  readonly note: ReactNode;
  readonly onSubmit: (texts: readonly string[]) => void;
  /** The task, above the sentence. */
  readonly children?: ReactNode;
}

/** Words to be put in order, by taps or carried by the finger. Give it a `key` for each question. */
export function SentenceBuilder(props: SentenceBuilderProps) {
  const { words, enabled, answered, submitted, note, onSubmit } = props;
  const t = useText();
  const [placed, place] = useState<SentenceOrder>([]);
  const drag = useCarriedWord((word, slot) => place((order) => dropWord(order, word, slot)));
  const outcome = useRef<HTMLParagraphElement>(null);
  // On to the next word, the button, and what became of it.
  useFocusAfter(answered || placed, () =>
    answered
      ? outcome.current
      : drag.field.current?.querySelector<HTMLElement>(
          ':scope > fieldset button, :scope > button:not(:disabled)',
        ),
  );
  const textOf = (wordIndex: number) => words[wordIndex]?.text ?? '';
  const sentence: OpenSentence = {
    words,
    placed,
    place: enabled ? place : null,
    carry: drag.carry,
    carried: drag.carried && textOf(drag.carried.word.wordIndex),
    slot: drag.slot,
  };
  const hint = placed.length === words.length ? allPlaced : tapThem;
  return (
    <div ref={drag.field} className={classes(styles.builder, answered && styles.answered)}>
      <StudySheet>
        {props.children}
        <fieldset
          ref={drag.sentence}
          className={styles.sentence}
          aria-label={t('Your sentence', 'Kalimatmu')}
        >
          <SentenceRoom words={words} />
          {answered && submitted ? (
            <p lang="ja" className={styles.submitted}>
              {submitted.join('')}
            </p>
          ) : (
            <SentenceAnswerRow sentence={sentence} />
          )}
        </fieldset>
      </StudySheet>
      <AvailableWords sentence={sentence} />
      {!answered && <LiveRegion lang="ja" text={placed.map(textOf).join('')} />}
      {answered ? (
        <ComesIntoSight>
          <p ref={outcome} tabIndex={-1} className={styles.hint}>
            {note}
          </p>
        </ComesIntoSight>
      ) : (
        <p className={styles.hint}>{t(hint)}</p>
      )}
      <Button
        wide
        disabled={!enabled || placed.length === 0}
        onTap={() => onSubmit(placed.map(textOf))}
      >
        {t('Submit answer', 'Kirim jawaban')}
      </Button>
      {drag.carried && (
        <span
          ref={drag.ghost}
          lang="ja"
          aria-hidden="true"
          className={styles.ghost}
          style={{ translate: drag.carried.translate }}
        >
          {sentence.carried}
        </span>
      )}
    </div>
  );
}

const tapThem = both('Tap the words to arrange them...', 'Ketuk kata untuk menyusunnya...');
const allPlaced = both(
  "Every word is placed. Submit when you're ready.",
  'Semua kata sudah tersusun. Kirim kalau sudah yakin.',
);
