import { useId } from 'react';

import { Icon, type IconSource } from '../icons/icon';
import { classes } from './classes';

import styles from './segments.module.css';

interface Segment<T> {
  readonly value: T;
  readonly label: string;
  readonly icon?: IconSource;
}

/** A few ways to look at the same thing, one of them chosen. */
export function Segments<T extends string | number>({
  label,
  options,
  value,
  onSelect,
  wide = false,
}: {
  /** What is chosen here, for those who hear the page. */
  label: string;
  options: readonly Segment<T>[];
  value: T | null;
  onSelect: (value: T) => void;
  /** Takes the whole width. */
  wide?: boolean;
}) {
  const name = useId();
  return (
    <fieldset className={classes(styles.segments, wide && styles.wide)} aria-label={label}>
      {options.map((option) => (
        <label key={option.value}>
          <input
            type="radio"
            name={name}
            className="visually-hidden"
            checked={option.value === value}
            onChange={() => onSelect(option.value)}
          />
          {option.icon && <Icon of={option.icon} size={18} />}
          {option.label}
        </label>
      ))}
    </fieldset>
  );
}
