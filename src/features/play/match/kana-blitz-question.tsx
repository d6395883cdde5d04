import { useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { textOrNull } from '../../../core/records/json/values';
import { useText } from '../../../core/text/language';
import { QuestionSheet } from './question-sheet';
import type { VersusQuestionProps } from './question-view';

import styles from './match.module.css';

/** A kana to be typed in romaji, as fast as the fingers go. */
export function KanaBlitzQuestion(props: VersusQuestionProps) {
  const { question, pending = false, onAnswer } = props;
  const t = useText();
  const [typed, setTyped] = useState('');
  const hint = t('Type romaji...', 'Ketik romaji...');
  return (
    <>
      <QuestionSheet {...props}>
        <p lang="ja" className={styles.kana}>
          {textOrNull(question.kana)}
        </p>
      </QuestionSheet>
      <form
        className={styles.typing}
        onSubmit={(event) => {
          event.preventDefault();
          if (pending || typed.trim() === '') return;
          onAnswer(typed.trim());
          setTyped('');
        }}
      >
        <input
          autoFocus // oxlint-disable-line jsx-a11y/no-autofocus -- the race has begun
          value={typed}
          placeholder={hint}
          aria-label={hint}
          autoCapitalize="off"
          autoComplete="off"
          autoCorrect="off"
          spellCheck={false}
          enterKeyHint="send"
          onChange={({ target }) => setTyped(target.value)}
        />
        <Button type="submit">{t('Submit', 'Kirim')}</Button>
      </form>
    </>
  );
}
