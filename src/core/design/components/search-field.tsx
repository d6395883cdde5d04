import { useRef, type ReactNode } from 'react';

import { useText } from '../../text/language';
import { closeIcon, searchIcon } from '../icons/catalogue';
import { Icon } from '../icons/icon';
import { IconButton } from './button';

import styles from './search-field.module.css';

/** Looks for something, at once while typing, or when it is sent where there is an `onSubmit`. */
export function SearchField({
  hint,
  value,
  onChange,
  submitLabel,
  onSubmit,
  trailing,
}: {
  /** Also its name when it is read aloud. */
  hint: string;
  value: string;
  onChange: (value: string) => void;
  submitLabel?: string;
  onSubmit?: (value: string) => void;
  /** What else helps to fill it in: a keyboard, a camera. */
  trailing?: ReactNode;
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
        className={styles.field}
        onSubmit={(event) => {
          event.preventDefault();
          input.current?.blur(); // the keyboard would cover what was found
          onSubmit?.(value);
        }}
      >
        {!onSubmit && <Icon of={searchIcon} size={20} />}
        <input
          ref={input}
          type="search"
          enterKeyHint="search"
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
        {onSubmit && (
          <IconButton
            type="submit"
            icon={searchIcon}
            size={20}
            label={submitLabel ?? t('Search', 'Cari')}
          />
        )}
      </form>
    </search>
  );
}
