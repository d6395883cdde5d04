import styles from './switch.module.css';

/** Turns something on or off at once. */
export const Switch = ({
  label,
  value,
  onChange,
}: {
  /** Read aloud; it stands in view beside the switch. */
  label: string;
  value: boolean;
  /** Absent while it cannot be changed. */
  onChange?: ((value: boolean) => void) | undefined;
}) => (
  <span className={styles.switch}>
    <input
      type="checkbox"
      role="switch"
      aria-label={label}
      aria-checked={value}
      checked={value}
      disabled={!onChange}
      onChange={(event) => onChange?.(event.target.checked)}
    />
  </span>
);
