import { Fragment } from 'react';

import { japaneseTyping } from '../../../core/design/components/japanese-typing';
import { useText } from '../../../core/text/language';
import { aroundBlanks } from './fill-the-scene';
import { leadingMarks } from './leading-marks';

import styles from './scene.module.css';

/** A line whose gaps are typed into. All of them hold the same answer. */
export function BlankLineText({
  line,
  value,
  enabled,
  isWrong,
  inKana,
  onChange,
  onSubmitted,
}: {
  line: string;
  value: string;
  enabled: boolean;
  isWrong: boolean;
  /** Romaji becomes kana while it is typed. */
  inKana: boolean;
  onChange: (value: string) => void;
  onSubmitted: () => void;
}) {
  const t = useText();
  const typing = japaneseTyping({ onChange, onSubmitted, convertRomaji: inKana });
  return (
    <p lang="ja" className={styles.line}>
      {aroundBlanks(line).map((piece, index) => {
        const marks = index > 0 ? leadingMarks(piece) : '';
        return (
          <Fragment key={index}>
            {index > 0 && (
              <span className={styles.gap}>
                <input
                  {...typing}
                  value={value}
                  disabled={!enabled}
                  aria-label={t('Your answer', 'Jawabanmu')}
                  aria-invalid={isWrong}
                />
                {marks}
              </span>
            )}
            {/* Next to a field the browser breaks inside of words. */}
            <span className={styles.piece}>{piece.slice(marks.length)}</span>
          </Fragment>
        );
      })}
    </p>
  );
}
