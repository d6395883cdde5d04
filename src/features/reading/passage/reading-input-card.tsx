import { useState } from 'react';

import { TextArea } from '../../../core/design/components/text-area';
import { useText } from '../../../core/text/language';

import styles from './passage.module.css';

/** Takes the reading of the whole text. What is typed draws only this card anew. */
export function ReadingInputCard({
  typed,
  wordCount,
  enabled,
  onType,
}: {
  /** What the field begins with. */
  typed: string;
  wordCount: number;
  enabled: boolean;
  onType: (typed: string) => void;
}) {
  const t = useText();
  const [text, setText] = useState(typed);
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
          onType(next);
        }}
      />
      <p className={styles.count}>
        {t(
          `${length} characters typed / ${wordCount} words expected`,
          `${length} karakter diketik / ${wordCount} kata diharapkan`,
        )}
      </p>
    </section>
  );
}
