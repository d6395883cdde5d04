import type { CSSProperties } from 'react';

import { classes } from '../../../core/design/components/classes';
import { useFuriganaPreference } from '../../../core/design/components/furigana';
import { AnimatedSeal } from '../../../core/design/components/seal';
import {
  japaneseSemanticsFor,
  rubySegmentsFor,
  shouldShowFurigana,
  spokenLabel,
} from '../../../core/text/ruby';
import type { Learned } from './learned';

import styles from './learned-scroll.module.css';

/** The words of a lesson as on a hanging scroll: from the top down, from right to left, and stamped. */
export function LearnedScroll({ words }: { words: readonly Learned[] }) {
  const letters = Math.max(...words.map(({ text }) => Array.from(text).length));
  const size = {
    '--words': words.length,
    '--half': Math.ceil(words.length / 2),
    '--letters': letters,
  };
  return (
    <div
      className={classes(styles.scroll, words.length > 4 && styles.twoRows)}
      style={size as CSSProperties}
    >
      {words.length > 0 && (
        <div className={styles.room}>
          <div className={styles.measure}>
            <ul lang="ja" className={styles.words}>
              {words.map((word) => (
                <LearnedWord key={word.text} {...word} />
              ))}
            </ul>
          </div>
        </div>
      )}
      <AnimatedSeal glyph="済" size="large" />
    </div>
  );
}

const context = { slot: 'isolated', level: 'n5' } as const;

function LearnedWord(word: Learned) {
  const segments = rubySegmentsFor(word);
  const showsReadings = shouldShowFurigana(context, useFuriganaPreference());
  return (
    <li>
      <span className="visually-hidden">
        {spokenLabel(japaneseSemanticsFor(segments, context))}
      </span>
      <span aria-hidden="true" className={styles.word}>
        {segments.map(({ text, reading }, index) => (
          <span key={index} data-reading={(showsReadings && reading) || undefined}>
            {text}
          </span>
        ))}
      </span>
    </li>
  );
}
