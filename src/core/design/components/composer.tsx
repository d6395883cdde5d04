import { useState } from 'react';

import { useText } from '../../text/language';
import { sendIcon } from '../icons/catalogue';
import { IconButton } from './button';
import { classes } from './classes';

import styles from './composer.module.css';

/** Writes a message. What was written stays until it is sent. */
export function Composer({
  hint,
  label = hint,
  busy = false,
  onSend,
}: {
  hint: string;
  /** What the field is called when it is read aloud. */
  label?: string;
  busy?: boolean;
  /** Tells whether it arrived; else the text stays to be sent again. */
  onSend: (text: string) => Promise<boolean>;
}) {
  const [text, write] = useState('');
  const send = async () => {
    // Meanwhile the learner may have written on.
    if (await onSend(text.trim())) write((now) => (now === text ? '' : now));
  };
  return (
    <ComposerField
      hint={hint}
      label={label}
      busy={busy}
      text={text}
      onWrite={write}
      onSend={() => void send()}
    />
  );
}

/** The same, for a text that is kept elsewhere. */
export function ComposerField({
  text,
  hint,
  label = hint,
  action,
  longest,
  busy,
  inBar = false,
  disabled = false,
  onWrite,
  onSend,
}: {
  text: string;
  hint: string;
  label?: string;
  /** What the button does, if not "Send". */
  action?: string;
  longest?: number;
  busy: boolean;
  /** It fills a bar, and needs no edge of its own. */
  inBar?: boolean;
  disabled?: boolean;
  onWrite: (text: string) => void;
  onSend: () => void;
}) {
  const t = useText();
  const isReady = text.trim() !== '' && !busy && !disabled;
  return (
    <div className={classes(styles.composer, inBar && styles.inBar)}>
      <textarea
        rows={1}
        placeholder={hint}
        aria-label={label}
        value={text}
        maxLength={longest}
        disabled={disabled}
        onChange={(event) => onWrite(event.target.value)}
      />
      <span className={styles.send} data-ready={isReady}>
        <IconButton
          icon={sendIcon}
          label={action ?? t('Send', 'Kirim')}
          disabled={!isReady}
          onTap={onSend}
        />
      </span>
    </div>
  );
}
