import { useId, useState, type ComponentProps } from 'react';

import { useText } from '../../text/language';
import { visibilityIcon, visibilityOffIcon } from '../icons/catalogue';
import { IconButton } from './button';
import { FieldFrame, fieldNoteProps, type FieldNotes } from './field-frame';

export interface TextFieldProps
  extends Omit<ComponentProps<'input'>, 'onChange' | 'value'>, FieldNotes {
  readonly label: string;
  readonly value: string;
  readonly onChange: (value: string) => void;
}

/** One line to type in, under its name. A password can be looked at. */
export function TextField({ label, value, onChange, hint, error, type, ...rest }: TextFieldProps) {
  const id = useId();
  const [isOpen, setOpen] = useState(false);
  return (
    <FieldFrame id={id} label={label} hint={hint} error={error}>
      <input
        {...rest}
        {...fieldNoteProps(id, { hint, error })}
        id={id}
        type={type === 'password' && isOpen ? 'text' : type}
        value={value}
        onChange={(event) => onChange(event.target.value)}
      />
      {type === 'password' && <Eye isOpen={isOpen} onTap={() => setOpen(!isOpen)} />}
    </FieldFrame>
  );
}

function Eye({ isOpen, onTap }: { isOpen: boolean; onTap: () => void }) {
  const t = useText();
  return (
    <IconButton
      icon={isOpen ? visibilityOffIcon : visibilityIcon}
      label={
        isOpen
          ? t('Hide password', 'Sembunyikan kata sandi')
          : t('Show password', 'Tampilkan kata sandi')
      }
      size={20}
      onTap={onTap}
    />
  );
}
