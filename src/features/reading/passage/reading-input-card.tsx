import { useState } from 'react';

import { TextArea } from '../../../core/design/components/text-area';
import type { TypedField } from '../../../core/practice/text/text-frame';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';

import styles from './passage.module.css';

/** Takes the reading of the whole text. What is typed draws only this card anew. */
export function ReadingInputCard({
  typed,
  wordCount,
  enabled,
}: {
  typed: TypedField;
  wordCount: number;
  enabled: boolean;
}) {
  const t = useText();
  const [text, setText] = useState(typed.text.current);
  const { length } = text.trim();
  return (
    <section className={styles.input}>
      <TextArea
        label={t('Type the reading in romaji', 'Ketik cara bacanya dalam romaji')}
        placeholder="watashi wa gakusei desu ..."
        value={text}
        disabled={!enabled}
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect="off"
        spellCheck={false}
        enterKeyHint="enter"
        onChange={(next) => {
          setText(next);
          typed.type(next);
        }}
      />
      <p className={styles.count}>
        {t(
          `${counted(length, 'character')} typed / ${counted(wordCount, 'word')} expected`,
          `${length} karakter diketik / ${wordCount} kata diharapkan`,
        )}
      </p>
    </section>
  );
}
