import styles from './pips.module.css';

/** A small number as little bars beside its text, in the `--tone` of what they stand in, else in the accent. */
export const Pips = ({ value, of }: { value: number; of: number }) => (
  <span className={styles.pips} aria-hidden="true">
    {Array.from({ length: of }, (_, index) => (
      <i key={index} data-filled={index < value} />
    ))}
  </span>
);
