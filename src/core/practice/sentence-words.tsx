import type { PointerEvent } from 'react';

import { ChoiceTile } from '../design/components/choice-tile';
import { classes } from '../design/components/classes';
import { JpText } from '../design/components/jp-text';
import { useText } from '../text/language';
import type { RubySegment } from '../text/ruby';
import type { SentenceDragData, SentenceOrder } from './sentence-order';

import styles from './sentence-builder.module.css';

export interface SentenceWord {
  readonly text: string;
  readonly reading?: string | null;
  readonly segments?: readonly RubySegment[];
}

/** A sentence in the making. */
export interface OpenSentence {
  readonly words: readonly SentenceWord[];
  readonly placed: SentenceOrder;
  /** Null once nothing may be changed any more. */
  readonly place: ((order: SentenceOrder) => void) | null;
  /** A press that may turn into carrying the word. */
  readonly carry: (press: PointerEvent<HTMLElement>, word: SentenceDragData) => void;
  /** The text of the word that is carried, and the gap that would take it. */
  readonly carried: string | null;
  readonly slot: number | null;
}

/** The words placed so far, with a gap before, between and behind them. */
export function SentenceAnswerRow({ sentence }: { sentence: OpenSentence }) {
  const t = useText();
  const { words, placed, place } = sentence;
  return (
    <div className={styles.line}>
      <SentenceDropSlot at={0} sentence={sentence} />
      {placed.map((wordIndex, from) => (
        <span key={wordIndex} className={styles.placed}>
          <SentenceWordChip
            word={words[wordIndex]}
            label={(text) => t(`Remove ${text} from your answer`, `Hapus ${text} dari jawabanmu`)}
            onTap={place && (() => place(placed.toSpliced(from, 1)))}
            onGrip={(press) => sentence.carry(press, { wordIndex, from })}
          />
          <SentenceDropSlot at={from + 1} sentence={sentence} />
        </span>
      ))}
    </div>
  );
}

/** All words as they were offered. One that is placed leaves its place behind: no other moves. */
export function AvailableWords({ sentence }: { sentence: OpenSentence }) {
  const t = useText();
  const { words, placed, place } = sentence;
  return (
    <fieldset className={styles.available} aria-label={t('Available words', 'Kata yang tersedia')}>
      {words.map((word, wordIndex) => (
        <SentenceWordChip
          key={wordIndex}
          word={word}
          isPlaced={placed.includes(wordIndex)}
          label={(text) => t(`Add ${text} to your sentence`, `Taruh ${text} di kalimatmu`)}
          onTap={place && (() => place([...placed, wordIndex]))}
          onGrip={(press) => sentence.carry(press, { wordIndex, from: null })}
        />
      ))}
    </fieldset>
  );
}

/** As high as the whole sentence, so that its lines are free from the start. */
export const SentenceRoom = ({ words }: { words: readonly SentenceWord[] }) => (
  <div aria-hidden="true" className={classes(styles.line, styles.room)}>
    {words.map((word, index) => (
      <span key={index} className={styles.placed}>
        <SentenceWordChip word={word} />
      </span>
    ))}
  </div>
);

function SentenceWordChip({
  word,
  label,
  isPlaced = false,
  onTap,
  onGrip,
}: {
  word: SentenceWord | undefined;
  label?: (text: string) => string;
  isPlaced?: boolean;
  onTap?: (() => void) | null;
  onGrip?: (press: PointerEvent<HTMLElement>) => void;
}) {
  if (!word) return null;
  return (
    <span className={styles.chip} onPointerDown={onTap && !isPlaced ? onGrip : undefined}>
      <ChoiceTile
        dashed={isPlaced}
        onTap={onTap ?? undefined}
        {...(label && { label: label(word.text) })}
      >
        <JpText {...word} slot="carrier" />
      </ChoiceTile>
    </span>
  );
}

function SentenceDropSlot({ at, sentence }: { at: number; sentence: OpenSentence }) {
  const t = useText();
  const { carried, slot } = sentence;
  const place = at + 1;
  return (
    <span data-slot={at} className={classes(styles.slot, slot === at && styles.open)}>
      {slot === at && (
        <span className="visually-hidden">
          {t(`Drop ${carried} at position ${place}`, `Letakkan ${carried} di posisi ${place}`)}
        </span>
      )}
    </span>
  );
}
