import { Fragment } from 'react';

import { japaneseTyping } from '../../../core/design/components/japanese-typing';
import { useText } from '../../../core/text/language';
import { aroundBlanks } from './fill-the-scene';

import styles from './scene.module.css';

/** A line whose gaps are typed into. All of them hold the same answer. */
export function BlankLineText({
  line,
  value,
  enabled,
  isWrong,
  onChange,
  onSubmitted,
}: {
  line: string;
  value: string;
  enabled: boolean;
  isWrong: boolean;
  onChange: (value: string) => void;
  onSubmitted: () => void;
}) {
  const t = useText();
  const typing = japaneseTyping({ onChange, onSubmitted, convertRomaji: true });
  return (
    <p lang="ja" className={styles.line}>
      {aroundBlanks(line).map((piece, index) => (
        <Fragment key={index}>
          {index > 0 && (
            <input
              {...typing}
              value={value}
              disabled={!enabled}
              aria-label={t('Your answer', 'Jawabanmu')}
              aria-invalid={isWrong}
            />
          )}
          {/* Next to a field the browser breaks inside of words. Marks alone stay with the field. */}
          <span className={piece.length > 2 ? styles.piece : undefined}>{piece}</span>
        </Fragment>
      ))}
    </p>
  );
}
