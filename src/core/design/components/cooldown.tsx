import { useState } from 'react';

import type { Duration } from '../../records/time';
import { counted } from '../../text/format';
import { useText } from '../../text/language';
import { useSecondsLeft } from './seconds-left';

import styles from './states.module.css';

/** The seconds until it is worth trying again. */
export function CooldownNotice({ retryAfter }: { retryAfter: Duration }) {
  const t = useText();
  const seconds = useSecondsLeft(retryAfter);
  if (seconds === 0) return null;
  return (
    <p role="timer" className={styles.cooldown}>
      {seconds} {t('sec', 'dtk')}
    </p>
  );
}

/** The same as a sentence. It counts once; a new wait is a new line. */
export function CooldownLine({ retryAfter, color }: { retryAfter: Duration; color: string }) {
  const t = useText();
  const [first] = useState(retryAfter);
  const seconds = useSecondsLeft(first);
  if (seconds === 0) return null;
  return (
    <p role="timer" className={styles.cooldownLine} style={{ color }}>
      {t(`Ready again in ${counted(seconds, 'second')}`, `Siap lagi dalam ${seconds} detik`)}
    </p>
  );
}
