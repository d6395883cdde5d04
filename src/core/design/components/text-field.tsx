import { useId, useState, type ComponentProps } from 'react';

import { useText } from '../../text/language';
import { visibilityIcon, visibilityOffIcon } from '../icons/catalogue';
import { IconButton } from './button';
import { classes } from './classes';

import styles from './text-field.module.css';

export interface TextFieldProps extends Omit<ComponentProps<'input'>, 'onChange' | 'value'> {
  readonly label: string;
  readonly value: string;
  readonly onChange: (value: string) => void;
  /** Helps before anything is wrong. */
  readonly hint?: string | undefined;
  /** What is wrong with the value. Takes the place of the hint. */
  readonly error?: string | null | undefined;
}

/** One line to type in, under its name. A password can be looked at. */
export function TextField({ label, value, onChange, hint, error, type, ...rest }: TextFieldProps) {
  const id = useId();
  const [isOpen, setOpen] = useState(false);
  const note = error || hint;
  return (
    <div className={styles.field}>
      <label htmlFor={id}>{label}</label>
      <div className={classes(styles.box, !!error && styles.wrong)}>
        <input
          {...rest}
          id={id}
          type={type === 'password' && isOpen ? 'text' : type}
          value={value}
          aria-invalid={!!error}
          aria-describedby={note ? `${id}-note` : undefined}
          onChange={(event) => onChange(event.target.value)}
        />
        {type === 'password' && <Eye isOpen={isOpen} onTap={() => setOpen(!isOpen)} />}
      </div>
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

function Eye({ isOpen, onTap }: { isOpen: boolean; onTap: () => void }) {
  const t = useText();
  return (
    <IconButton
      icon={isOpen ? visibilityOffIcon : visibilityIcon}
      label={isOpen ? t('Hide password', 'Sembunyikan sandi') : t('Show password', 'Lihat sandi')}
      size={20}
      onTap={onTap}
    />
  );
}
