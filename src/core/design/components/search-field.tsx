import { useRef, type ReactNode } from 'react';

import { useText } from '../../text/language';
import { closeIcon, searchIcon } from '../icons/catalogue';
import { Icon } from '../icons/icon';
import { IconButton } from './button';
import { classes } from './classes';

import styles from './search-field.module.css';

/** Looks for something while one types, or only when it is sent. */
export function SearchField({
  hint,
  value,
  onChange,
  submitLabel,
  onSubmit,
  trailing,
  hasOwnKeyboard = false,
  main = false,
}: {
  /** Also its name when it is read aloud. */
  hint: string;
  value: string;
  onChange: (value: string) => void;
  /** Puts a button at its end, where nothing is looked for before it is sent. */
  submitLabel?: string;
  onSubmit?: (value: string) => void;
  /** What else helps to fill it in: a keyboard, a camera. */
  trailing?: ReactNode;
  /** The page shows a keyboard for it: that of the device would cover what is found. */
  hasOwnKeyboard?: boolean;
  /** The page is there for it: it is the loudest thing in view. */
  main?: boolean;
}): ReactNode {
  const t = useText();
  const input = useRef<HTMLInputElement>(null);
  const clear = () => {
    onChange('');
    input.current?.focus();
  };
  return (
    <search>
      <form
        className={classes(styles.field, main && styles.main)}
        onSubmit={(event) => {
          event.preventDefault();
          input.current?.blur(); // the keyboard would cover what was found
          onSubmit?.(value);
        }}
      >
        {!submitLabel && <Icon of={searchIcon} size={20} />}
        <input
          ref={input}
          type="search"
          enterKeyHint="search"
          inputMode={hasOwnKeyboard ? 'none' : 'search'}
          autoCapitalize="none"
          autoComplete="off"
          autoCorrect="off"
          spellCheck={false}
          value={value}
          placeholder={hint}
          aria-label={hint}
          onChange={(event) => onChange(event.target.value)}
        />
        {value && (
          <IconButton icon={closeIcon} size={20} label={t('Clear', 'Bersihkan')} onTap={clear} />
        )}
        {trailing}
        {submitLabel && (
          <IconButton type="submit" icon={searchIcon} size={20} label={submitLabel} />
        )}
      </form>
    </search>
  );
}
