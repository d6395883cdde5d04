import { useState } from 'react';

import { useText } from '../../text/language';
import { sendIcon } from '../icons/catalogue';
import { IconButton } from './button';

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
  const t = useText();
  const [text, write] = useState('');
  const message = text.trim();
  const send = async () => {
    // Meanwhile the learner may have written on.
    if (await onSend(message)) write((now) => (now === text ? '' : now));
  };
  return (
    <div className={styles.composer}>
      <textarea
        rows={1}
        placeholder={hint}
        aria-label={label}
        value={text}
        onChange={(event) => write(event.target.value)}
      />
      <span className={styles.send} data-ready={message !== '' && !busy}>
        <IconButton
          icon={sendIcon}
          label={t('Send', 'Kirim')}
          disabled={message === '' || busy}
          onTap={() => void send()}
        />
      </span>
    </div>
  );
}
