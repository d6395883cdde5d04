import { useText } from '../../text/language';
import { openInNewIcon } from '../icons/catalogue';
import { Icon } from '../icons/icon';

import styles from './external-link.module.css';

/** Leads out of the application. It wraps within its sentence, however long its name is. */
export function ExternalLink({ href, children }: { href: string; children: string }) {
  const t = useText();
  const lastWord = children.lastIndexOf(' ') + 1;
  return (
    <a href={href} target="_blank" rel="noreferrer" className={styles.link}>
      {children.slice(0, lastWord)}
      <span className={styles.end}>
        {children.slice(lastWord)}
        <span className={styles.sign}>
          <Icon
            of={openInNewIcon}
            size={14}
            label={t('Opens in your browser', 'Dibuka di browser')}
          />
        </span>
      </span>
    </a>
  );
}
