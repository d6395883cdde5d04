/*
 * Shows an icon and one sentence in the learner's language. The default sentence holds both
 * languages and is resolved at render, because the translating function comes from a hook.
 */
import { both, useText, type Both } from '../../text/language';
import { cloudOffIcon } from '../icons/catalogue';
import { Icon } from '../icons/icon';

import styles from './offline-note.module.css';

const lastLoaded = both(
  "You're offline. This is what last loaded.",
  'Sedang offline. Ini isi terakhir yang dimuat.',
);

/** Stands above content that is no news any more. */
export function OfflineNote({ text = lastLoaded }: { text?: Both }) {
  const t = useText();
  return (
    <p className={styles.note}>
      <Icon of={cloudOffIcon} size={15} />
      <span>{t(text)}</span>
    </p>
  );
}
