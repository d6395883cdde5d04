import { TextArea } from '../../../core/design/components/text-area';
import { TypedLength, useTyping, type TypedField } from '../../../core/practice/text/typed-field';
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
  const { text, length, write } = useTyping(typed);
  return (
    <section className={styles.input}>
      <TextArea
        label={t('Type the reading in romaji', 'Ketik cara bacanya dalam romaji')}
        placeholder="watashi wa gakusei desu ..."
        value={text}
        readOnly={!enabled}
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect="off"
        spellCheck={false}
        enterKeyHint="enter"
        onChange={write}
      />
      <TypedLength>
        {t(
          `${counted(length, 'character')} typed / ${counted(wordCount, 'word')} expected`,
          `${length} karakter diketik / ${wordCount} kata diharapkan`,
        )}
      </TypedLength>
    </section>
  );
}
