/*
 * Shows the field for a typed reading and, once there is a verdict, what was given and what was
 * expected. `showingCorrect` decides: null keeps the input open, true or false swaps it for a tile
 * with the answer, and only false adds the card below. The text lives in `typed`, which takes each
 * change and the submit, while the verdict comes back through the state.
 */
import { useEffect, useRef } from 'react';

import { GivenAnswerTile } from '../../core/design/components/answer-option-tile';
import { JapaneseInputField } from '../../core/design/components/japanese-input-field';
import { useText } from '../../core/text/language';
import type { TypedReading } from './typed-reading';
import {
  canAnswer,
  comesBack,
  readingRevealFor,
  type WordPracticeState,
} from './word-practice-state';

import styles from './word-practice.module.css';

/** Takes a typed reading. Afterwards it stands there, and below a wrong one what was expected. */
export function ReadingAnswerField({
  state,
  typed,
  describedBy,
}: {
  state: WordPracticeState;
  typed: TypedReading;
  describedBy: string;
}) {
  const t = useText();
  const box = useRef<HTMLDivElement>(null);
  // Runs once per mount, so the learner can type without tapping first. A later question gets the
  // focus this way only if the component is mounted anew. `preventScroll` keeps the page from
  // jumping to the field.
  useEffect(() => box.current?.querySelector('input')?.focus({ preventScroll: true }), []);
  const { showingCorrect, picked } = state;
  return (
    <div ref={box} className={styles.answer}>
      {showingCorrect === null ? (
        <JapaneseInputField
          convertRomaji
          value={typed.text}
          hint={t('Type the reading (kana or romaji)', 'Ketik bacaannya (kana atau romaji)')}
          describedBy={describedBy}
          enabled={canAnswer(state)}
          onChange={typed.change}
          onSubmitted={typed.check}
        />
      ) : (
        <GivenAnswerTile state={showingCorrect ? 'correct' : 'wrong'}>
          <span lang="ja">{picked || '…'}</span>
        </GivenAnswerTile>
      )}
      {showingCorrect === false && <AnswerRevealCard state={state} />}
    </div>
  );
}

function AnswerRevealCard({ state }: { state: WordPracticeState }) {
  const t = useText();
  const reveal = readingRevealFor(state);
  // Either kana or romaji is enough for the answer card. Without both, a plain text stands in, and
  // it promises a return only if `comesBack` says so.
  if (!reveal?.kana && !reveal?.romaji) {
    return (
      <p className={styles.unknown}>
        {comesBack(state)
          ? t(
              'Recorded as not known yet. This word comes back later.',
              'Dicatat sebagai belum hafal. Kata ini akan muncul lagi nanti.',
            )
          : t('Not known yet.', 'Belum hafal.')}
      </p>
    );
  }
  const { kana, romaji } = reveal;
  return (
    <GivenAnswerTile state="missed">
      <span className={styles.expected}>
        <small>{t('Answer:', 'Jawaban:')}</small>
        {kana && <span lang="ja">{kana}</span>}
        {romaji && <small>({romaji})</small>}
      </span>
    </GivenAnswerTile>
  );
}
