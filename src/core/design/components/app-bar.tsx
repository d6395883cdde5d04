import type { ReactNode } from 'react';

import { useText } from '../../text/language';
import { arrowBackIcon } from '../icons/catalogue';
import { IconButton } from './button';

import styles from './app-bar.module.css';

/** The upper edge of a page that is a tool and needs its height: a map, a camera. */
export function AppBar({
  title,
  onBack,
  trailing,
}: {
  title: string;
  onBack: () => void;
  trailing?: ReactNode;
}) {
  const t = useText();
  return (
    <header className={styles.bar}>
      <IconButton icon={arrowBackIcon} label={t('Back', 'Kembali')} onTap={onBack} />
      <h1 tabIndex={-1}>{title}</h1>
      {trailing}
    </header>
  );
}
