import type { ReactNode } from 'react';

import { useText } from '../../text/language';
import { openInNewIcon } from '../icons/catalogue';
import { Icon } from '../icons/icon';

import styles from './external-link.module.css';

/** Leads out of the application. It wraps within its sentence, however long its name is. */
export function ExternalLink({ href, children }: { href: string; children: ReactNode }) {
  const t = useText();
  return (
    <a href={href} target="_blank" rel="noreferrer" className={styles.link}>
      {children}&#x2060;
      <span className={styles.sign}>
        <Icon
          of={openInNewIcon}
          size={14}
          label={t('opens in the browser', 'terbuka di browser')}
        />
      </span>
    </a>
  );
}
