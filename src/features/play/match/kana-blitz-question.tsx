import { useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { LiveRegion } from '../../../core/practice/live-region';
import { textOrNull } from '../../../core/records/json/values';
import { useText } from '../../../core/text/language';
import { QuestionSheet } from './question-sheet';
import type { VersusQuestionProps } from './question-view';

import styles from './match.module.css';

/** A kana to be typed in romaji, as fast as the fingers go. */
export function KanaBlitzQuestion(props: VersusQuestionProps) {
  const { question, pending = false, given, onAnswer } = props;
  const t = useText();
  const kana = textOrNull(question.kana);
  const [typed, setTyped] = useState({ kana, text: '' });
  const text = typed.kana === kana ? typed.text : ''; // nobody means the next one before they see it
  const hint = t('Type romaji...', 'Ketik romaji...');
  return (
    <>
      <QuestionSheet {...props}>
        <p lang="ja" aria-hidden="true" className={styles.kana}>
          {kana}
        </p>
        <LiveRegion lang="ja" text={kana} />
      </QuestionSheet>
      <form
        className={styles.typing}
        onSubmit={(event) => {
          event.preventDefault();
          if (pending || text.trim() === '') return;
          onAnswer(text.trim());
          setTyped({ kana, text: '' });
        }}
      >
        <input
          autoFocus // oxlint-disable-line jsx-a11y/no-autofocus -- the race has begun
          value={text}
          placeholder={textOrNull(given) ?? hint}
          aria-label={hint}
          autoCapitalize="off"
          autoComplete="off"
          autoCorrect="off"
          spellCheck={false}
          enterKeyHint="send"
          onChange={({ target }) => setTyped({ kana, text: target.value })}
        />
        <Button type="submit">{t('Submit', 'Kirim')}</Button>
      </form>
    </>
  );
}
