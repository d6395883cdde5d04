import { formatCount } from '../../text/format';
import { useUiLocale } from '../../text/language';
import { displayTextStyle } from '../type/text-styles';
import { classes } from './classes';
import { CountUpNumber } from './numbers';

import styles from './stat-tile.module.css';

type StatSize = 'small' | 'medium' | 'large';
type StatTone = 'ink' | 'spark' | 'accent' | 'ok' | 'danger' | 'muted';

interface StatTileProps {
  readonly label: string;
  /** A dash stands there until it is known. */
  readonly value?: number | null | undefined;
  /** Where the value is no whole number, such as "4 min 12 sec"; the units in it are set small. */
  readonly valueText?: string;
  readonly unit?: string;
  /** The value is one of a hundred, and its sign a part of it. */
  readonly percent?: boolean;
  /** `difficult` has the colour of difficult cards. */
  readonly tone?: StatTone | 'difficult';
  readonly size?: StatSize;
  /** Runs to each new value. */
  readonly countUp?: boolean;
  /** From where it runs when it comes into sight; else it is there at once. */
  readonly start?: number;
  readonly align?: 'start' | 'center' | 'end';
}

const fontSizes: Readonly<Record<StatSize, number>> = { small: 24, medium: 36, large: 60 };

/** One figure and what it stands for. */
export function StatTile({
  label,
  value = null,
  valueText = '–',
  unit,
  percent = false,
  tone = 'ink',
  size = 'medium',
  countUp = false,
  start,
  align = 'start',
}: StatTileProps) {
  const locale = useUiLocale();
  const text = value === null ? valueText : formatCount(value, locale);
  const longest = Math.max(...text.split(' ').map((part) => part.length));
  const figureStyle = displayTextStyle(fontSizes[size], {
    fontWeight: 700,
    height: 1,
    tabular: true,
  });
  return (
    <div className={classes(styles.tile, styles[align])}>
      <p>
        <span
          className={styles[tone]}
          // A long one is smaller where there is no room for it: broken in two it would be another number.
          style={{ ...figureStyle, fontSize: `min(${figureStyle.fontSize}, ${160 / longest}cqi)` }}
        >
          {value !== null && countUp ? (
            <CountUpNumber start={start} value={value} suffix={percent ? '%' : ''} />
          ) : (
            withSmallUnits(text)
          )}
        </span>
        {unit && <span className={styles.unit}>{unit}</span>}
      </p>
      <p className={styles.label}>{label}</p>
    </div>
  );
}

/** A word right behind a figure is its unit. */
const withSmallUnits = (text: string) =>
  text
    .split(/(?<=\d)( ?\p{L}+ ?)/u)
    .map((part, index) => (index % 2 === 1 ? <small key={index}>{part}</small> : part));
