import { useId } from 'react';

import styles from './radio-list.module.css';

interface RadioOption<T> {
  readonly value: T;
  readonly label: string;
  readonly caption?: string;
}

/** One of a few answers, one below the other. */
export function RadioList<T extends string>({
  title,
  options,
  value,
  onSelect,
}: {
  title: string;
  options: readonly RadioOption<T>[];
  /** Null before the first choice. */
  value: T | null;
  onSelect: (value: T) => void;
}) {
  const name = useId();
  return (
    <fieldset className={styles.list}>
      <legend>{title}</legend>
      {options.map((option) => (
        <label key={option.value}>
          <input
            type="radio"
            name={name}
            checked={option.value === value}
            onChange={() => onSelect(option.value)}
          />
          <span>
            {option.label}
            {option.caption && <span className={styles.caption}>{option.caption}</span>}
          </span>
        </label>
      ))}
    </fieldset>
  );
}
