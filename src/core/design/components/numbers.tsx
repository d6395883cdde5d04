import { useRef, type CSSProperties } from 'react';

import { formatCount } from '../../text/format';
import { useUiLocale } from '../../text/language';
import { useRunningValue } from '../motion/running-value';
import { useSwapped } from '../motion/swapped';
import { classes } from './classes';

import styles from './numbers.module.css';

/** A whole number that runs to its new value when it changes. Read aloud once, as where it ends. */
export function CountUpNumber({
  value,
  start = value,
  suffix = '',
  isRating = false,
  style,
}: {
  value: number;
  /** What it was before it came into sight. */
  start?: number | undefined;
  suffix?: string;
  /** Ratings have no separators. */
  isRating?: boolean;
  style?: CSSProperties;
}) {
  const locale = useUiLocale();
  const written = (count: number) => (isRating ? `${count}` : formatCount(count, locale)) + suffix;
  const digits = useRef<HTMLSpanElement>(null);
  const draw = (shown: number) => {
    const text = written(Math.round(shown));
    if (digits.current && digits.current.textContent !== text) digits.current.textContent = text;
  };
  useRunningValue(value, draw, start);
  return (
    <span className={styles.number} style={style}>
      <span className="visually-hidden">{written(value)}</span>
      <span ref={digits} aria-hidden="true" />
    </span>
  );
}

export const PercentText = (props: { value: number; style?: CSSProperties }) => (
  <CountUpNumber {...props} suffix="%" />
);

/** A whole number whose digits roll one by one, upward to a greater digit and downward to a smaller. */
export function RollingNumber({
  value,
  semanticValue,
  style,
}: {
  value: number;
  /** What is read aloud, such as "26 due". */
  semanticValue: string;
  style?: CSSProperties;
}) {
  const digits = Array.from(formatCount(Math.abs(value), useUiLocale()));
  return (
    <span className={styles.number} style={style}>
      <span className="visually-hidden">{semanticValue}</span>
      <span aria-hidden="true" className={styles.rolling}>
        {value < 0 && '-'}
        {/* By place from the right, so that 9 and 10 share their last digit. */}
        {digits.map((digit, index) => (
          <SwapText key={digits.length - index} text={digit} />
        ))}
      </span>
    </span>
  );
}

function SwapText({ text }: { text: string }) {
  const { current, previous } = useSwapped(text);
  const isUpward = Number(current) >= Number(previous);
  return (
    <span className={classes(styles.digit, !isUpward && styles.downward)}>
      <span key={`${previous}>${current}`} className={previous && styles.arriving}>
        {current}
      </span>
      {previous && (
        <span key={`${previous}<${current}`} className={styles.leaving}>
          {previous}
        </span>
      )}
    </span>
  );
}
