import { useRef, useState, type ReactNode, type RefObject } from 'react';

import { Button } from '../../design/components/button';
import { StaysInSight } from '../../design/components/in-sight';
import { Note } from '../../design/components/note';
import { errorCopyFor } from '../../design/error-copy';
import { cloudOffIcon } from '../../design/icons/catalogue';
import type { IconSource } from '../../design/icons/icon';
import { isCutOff } from '../../network/consequences';
import { both, useText } from '../../text/language';
import type { AnyTextController } from './text-controller';
import { hasCheckInFlight, isUnsent, type TextState } from './text-state';

import styles from './typed-field.module.css';

/** What stands in the field. No state: typing must not draw the page anew, but where it begins or ends. */
export interface TypedField {
  readonly text: RefObject<string>;
  readonly hasText: boolean;
  readonly type: (typed: string) => void;
}

export function useTypedField(
  { draft }: TextState,
  page: Pick<AnyTextController, 'draftChanged'>,
): TypedField {
  const text = useRef(draft.text);
  const [hasText, setHasText] = useState(draft.text.trim() !== '');
  const type = (typed: string) => {
    text.current = typed;
    setHasText(typed.trim() !== '');
    page.draftChanged(typed);
  };
  return { text, hasText, type };
}

/** The same for the card around the field, which alone is drawn at each letter. */
export function useTyping(typed: TypedField) {
  const [text, setText] = useState(typed.text.current);
  const write = (next: string) => {
    setText(next);
    typed.type(next);
  };
  return { text, length: text.trim().length, write };
}

/** How much is typed. */
export const TypedLength = ({ children }: { children: ReactNode }) => (
  <p className={styles.length}>{children}</p>
);

/** Says what becomes of it where it could not be judged for want of a connection, else why it was not. */
export function UnsentNotice({ state, children }: { state: TextState; children: ReactNode }) {
  const t = useText();
  const { failure } = state.session;
  const reason = failure && !isCutOff(failure) ? errorCopyFor(failure) : null;
  return (
    <StaysInSight>
      {isUnsent(state) && (
        <Note icon={reason?.icon ?? cloudOffIcon} title={t(reason?.title ?? needsConnection)}>
          {reason ? reason.body && t(reason.body) : children}
        </Note>
      )}
    </StaysInSight>
  );
}

const needsConnection = both('Scoring needs a connection', 'Penilaian butuh koneksi');

/** Has judged what is typed. */
export function CheckButton({
  state,
  page,
  typed,
  icon,
  busyLabel,
}: {
  state: TextState;
  page: Pick<AnyTextController, 'submit'>;
  typed: TypedField;
  icon: IconSource;
  busyLabel?: string;
}) {
  const t = useText();
  const isChecking = hasCheckInFlight(state);
  return (
    <Button
      wide
      icon={icon}
      busy={isChecking}
      disabled={!isChecking && !typed.hasText}
      onTap={() => void page.submit(typed.text.current)}
    >
      {(isChecking && busyLabel) || t('Check', 'Periksa')}
    </Button>
  );
}
