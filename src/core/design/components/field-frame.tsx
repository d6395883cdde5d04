import type { ReactNode } from 'react';

import { classes } from './classes';

import styles from './text-field.module.css';

export interface FieldNotes {
  /** Helps before anything is wrong. */
  readonly hint?: string | undefined;
  /** What is wrong with the value. Takes the place of the hint. */
  readonly error?: string | null | undefined;
}

/** What ties a field to the note below it. */
export const fieldNoteProps = (id: string, { hint, error }: FieldNotes) => ({
  'aria-invalid': !!error,
  'aria-describedby': error || hint ? `${id}-note` : undefined,
});

/** A field under its name, and below it the note that says what helps or what is wrong. */
export function FieldFrame({
  id,
  label,
  hint,
  error,
  children,
}: FieldNotes & { id: string; label: string; children: ReactNode }) {
  const note = error || hint;
  return (
    <div className={styles.field}>
      <label htmlFor={id}>{label}</label>
      <div className={classes(styles.box, !!error && styles.wrong)}>{children}</div>
      {note && (
        <p
          id={`${id}-note`}
          className={error ? styles.error : styles.hint}
          role={error ? 'alert' : undefined}
        >
          {note}
        </p>
      )}
    </div>
  );
}
