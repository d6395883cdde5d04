import { useText } from '../../text/language';
import { sendIcon } from '../icons/catalogue';
import { useRoomBelowNotices } from '../overlay/room-below-notices';
import { IconButton } from './button';

import styles from './composer.module.css';

interface ComposerProps {
  readonly text: string;
  /** Also what the field is called when it is read aloud. */
  readonly hint: string;
  /** What the button does, if not "Send". */
  readonly action?: string;
  readonly longest?: number;
  readonly busy: boolean;
  readonly disabled?: boolean;
  readonly onWrite: (text: string) => void;
  readonly onSend: () => void;
}

/** Writes a message. The text is kept by who sends it, until it has arrived. */
export function Composer({
  text,
  hint,
  action,
  longest,
  busy,
  disabled = false,
  onWrite,
  onSend,
}: ComposerProps) {
  const t = useText();
  const isReady = text.trim() !== '' && !busy && !disabled;
  return (
    <div className={styles.composer}>
      <textarea
        rows={1}
        placeholder={hint}
        aria-label={hint}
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

/** The foot of a page that is a conversation. */
export function ComposerBar(message: ComposerProps) {
  useRoomBelowNotices(56);
  return (
    <div className={styles.bar}>
      <Composer {...message} />
    </div>
  );
}
