import styles from './pips.module.css';

/** A small number as little bars, in the `--tone` of what they stand in, else in the accent. */
export const Pips = ({
  value,
  of,
  label,
}: {
  value: number;
  of: number;
  /** What is read aloud. Without one they are an ornament beside a text. */
  label?: string;
}) => (
  <span
    className={styles.pips}
    {...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true })}
  >
    {Array.from({ length: of }, (_, index) => (
      <i key={index} data-filled={index < value} />
    ))}
  </span>
);
