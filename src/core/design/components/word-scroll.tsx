import type { CSSProperties, ReactNode } from 'react';

import { japaneseSemanticsFor, loneWord, rubySegmentsFor, spokenLabel } from '../../text/ruby';
import { classes } from './classes';

import styles from './word-scroll.module.css';

export interface ScrollWord {
  readonly text: string;
  readonly reading: string | null;
}

/** As many as can be read on a phone. */
export const mostOnScroll = 10;

/** Words as on a hanging scroll: from the top down and from right to left. */
export function WordScroll({
  words,
  stamp,
}: {
  words: readonly ScrollWord[];
  /** At its lower left. */
  stamp?: ReactNode;
}) {
  const letters = Math.max(...words.map(({ text }) => Array.from(text).length));
  const rows = letters === 1 ? Math.min(words.length, 5) : words.length > 4 ? 2 : 1;
  const highRows = letters === 2 && words.length > 6 ? 3 : rows;
  const size = {
    '--words': words.length,
    '--letters': letters,
    '--down': rows,
    '--across': Math.ceil(words.length / rows),
    '--down-high': highRows,
    '--across-high': Math.ceil(words.length / highRows),
  };
  return (
    <div
      className={classes(styles.scroll, letters === 1 && styles.characters)}
      style={size as CSSProperties}
    >
      {words.length > 0 && (
        <div className={styles.room}>
          <div className={styles.measure}>
            <ul lang="ja" className={styles.words}>
              {words.map((word) => (
                <Written key={word.text} {...word} />
              ))}
            </ul>
          </div>
        </div>
      )}
      {stamp}
    </div>
  );
}

function Written(word: ScrollWord) {
  const segments = rubySegmentsFor(word);
  return (
    <li>
      <span className="visually-hidden">
        {spokenLabel(japaneseSemanticsFor(segments, loneWord))}
      </span>
      <span aria-hidden="true" className={styles.word}>
        {segments.map(({ text, reading }, index) => (
          <span key={index} data-reading={reading || undefined}>
            {text}
          </span>
        ))}
      </span>
    </li>
  );
}
