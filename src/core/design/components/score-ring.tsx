import { useRef, type ReactNode } from 'react';

import type { ScoreBand } from '../../models/design';
import { useText } from '../../text/language';
import { useRunningValue } from '../motion/running-value';
import { classes } from './classes';
import { PercentText } from './numbers';
import { scoreBandFor } from './score';

import styles from './score.module.css';

type ScoreDialSize = 'medium' | 'large';

const sizes: Readonly<
  Record<ScoreDialSize, { readonly side: number; readonly stroke: number; readonly text: number }>
> = {
  medium: { side: 96, stroke: 8, text: 24 },
  large: { side: 128, stroke: 9, text: 36 },
};

/** A percentage as a ring, coloured by how good it is. */
export function ScoreRing({
  percent,
  label,
  size = 'large',
  band,
  mark,
}: {
  percent: number;
  /** What is read aloud in place of the ring. */
  label: string;
  size?: ScoreDialSize;
  band?: ScoreBand;
  /** The percentage that had to be reached. */
  mark?: number | undefined;
}) {
  const value = Math.min(Math.max(percent, 0), 100);
  const arc = useRef<SVGCircleElement>(null);
  useRunningValue(value / 100, (shown) => {
    const share = Math.min(Math.max(shown, 0), 1);
    // The round ends of an empty arc would still be a dot.
    arc.current?.setAttribute('visibility', share > 0 ? 'visible' : 'hidden');
    arc.current?.setAttribute('stroke-dasharray', `${share} 2`);
  });
  const { side, stroke, text } = sizes[size];
  const circle = { cx: side / 2, cy: side / 2, r: (side - stroke) / 2, strokeWidth: stroke };
  return (
    <div
      className={classes(styles.ring, styles[band ?? scoreBandFor(value)])}
      style={{ width: side, height: side }}
    >
      <span className="visually-hidden">{label}</span>
      <svg viewBox={`0 0 ${side} ${side}`} aria-hidden="true">
        <circle {...circle} className={styles.track} />
        <circle ref={arc} {...circle} className={styles.arc} pathLength={1} />
        {mark !== undefined && (
          <circle
            {...circle}
            className={styles.goal}
            pathLength={100}
            strokeDasharray="1 100"
            strokeDashoffset={0.5 - mark}
          />
        )}
      </svg>
      {/* The ring does not grow with the device's text size, so its number cannot either. */}
      <span aria-hidden="true">
        <PercentText value={value} style={{ fontSize: text }} />
      </span>
    </div>
  );
}

/** The result of a test: its ring, and beside it what came of it and how many answers were right. */
export function ScoreDial({
  percent,
  correct,
  total,
  label,
  mark,
  children,
}: {
  /** Null where nothing was graded. */
  percent: number | null;
  correct: number;
  total: number;
  label: string;
  /** The percentage that had to be reached. */
  mark?: number | undefined;
  /** Such as whether it is passed. */
  children?: ReactNode;
}) {
  const t = useText();
  return (
    <div className={styles.dial}>
      {percent === null ? (
        <ScoreDialPlaceholder />
      ) : (
        <ScoreRing percent={percent} label={label} mark={mark} />
      )}
      <div>
        {children}
        <p>{t(`${correct} of ${total} correct`, `${correct} dari ${total} benar`)}</p>
        {mark !== undefined && <p>{t(`${mark}% to pass`, `Lulus mulai ${mark}%`)}</p>}
      </div>
    </div>
  );
}

const ScoreDialPlaceholder = () => <div className={styles.placeholder} />;
