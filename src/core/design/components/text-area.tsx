import { useId, type ComponentProps } from 'react';

import { FieldFrame, fieldNoteProps, type FieldNotes } from './field-frame';

interface TextAreaProps extends Omit<ComponentProps<'textarea'>, 'onChange' | 'value'>, FieldNotes {
  readonly label: string;
  readonly value: string;
  readonly onChange: (value: string) => void;
}

/** Several lines to type in. It grows with its text. */
export function TextArea({
  label,
  value,
  onChange,
  hint,
  error,
  rows = 3,
  ...rest
}: TextAreaProps) {
  const id = useId();
  return (
    <FieldFrame id={id} label={label} hint={hint} error={error}>
      <textarea
        {...rest}
        {...fieldNoteProps(id, { hint, error })}
        id={id}
        rows={rows}
        style={{ minHeight: `calc(${rows} * 1.5rem + 24px)` }}
        value={value}
        onChange={(event) => onChange(event.target.value)}
      />
    </FieldFrame>
  );
}
