import { memo, useDeferredValue, type RefObject } from 'react';

import { SurfaceCard } from '../../../core/design/components/card';
import { classes } from '../../../core/design/components/classes';
import { JpText } from '../../../core/design/components/jp-text';
import type { JlptLevel } from '../../../core/models/jlpt-level';
import type { ReadingDisplayMode, ReadingTextSize } from '../../../core/models/settings';
import type { PassageToken, ReadingPassage } from '../data/passage';
import { romajiLineOf, rubySegmentsOf } from './passage-words';

import styles from './passage.module.css';

const readingTypeStep: Readonly<Record<ReadingTextSize, number>> = {
  small: 16,
  medium: 18,
  large: 20,
  huge: 24,
};

export interface PassageLook {
  readonly display: ReadingDisplayMode;
  readonly textSize: ReadingTextSize;
}

/** The text, with a number at each paragraph by which questions name it. */
export function PassageTextView({
  passage,
  highlighted,
  highlight,
  display,
  textSize,
}: PassageLook & {
  passage: ReadingPassage;
  /** The paragraph that answers a question. */
  highlighted: number | null;
  highlight: RefObject<HTMLLIElement | null>;
}) {
  const { level, titleJa, titleTokens } = passage;
  const look = { level, display, textSize };
  // A long text opens with its beginning; the rest follows while that is read.
  const paragraphs = useDeferredValue(passage.paragraphs, passage.paragraphs.slice(0, 2));
  return (
    <SurfaceCard>
      <article className={styles.text}>
        {titleJa && (
          <h2>
            <Words tokens={titleTokens} text={titleJa} isTitle {...look} />
          </h2>
        )}
        <ol>
          {paragraphs.map(({ tokens }, index) => (
            <li
              key={index}
              ref={index === highlighted ? highlight : null}
              className={classes(index === highlighted && styles.highlighted)}
            >
              <Words tokens={tokens} {...look} />
            </li>
          ))}
        </ol>
      </article>
    </SurfaceCard>
  );
}

/** Drawn once: a long text must not hold up what is typed and answered below it. */
const Words = memo(function Words({
  tokens,
  text = null,
  level,
  isTitle = false,
  display,
  textSize,
}: PassageLook & {
  tokens: readonly PassageToken[];
  /** Where there are no words. */
  text?: string | null;
  level: JlptLevel;
  isTitle?: boolean;
}) {
  return (
    <JpText
      slot="carrier"
      surface="passage"
      level={level}
      display={display}
      segments={rubySegmentsOf(tokens)}
      text={text}
      romaji={romajiLineOf(tokens)}
      size={readingTypeStep[textSize]}
      {...(isTitle && { fontWeight: 700 })}
    />
  );
});
