import type { ReactNode } from 'react';

import { KumikoBand } from '../../core/design/components/kumiko-band';
import { PageFrame } from '../../core/design/components/page-frame';
import { Icon, type IconSource } from '../../core/design/icons/icon';

import styles from './auth-page.module.css';

export type AuthTone = 'accent' | 'warning' | 'danger';

/** The frame of every page before the application: a mark, what it is about, and the rest below. */
export function AuthPage({
  icon,
  tone = 'accent',
  title,
  subtitle,
  children,
}: {
  icon?: IconSource;
  tone?: AuthTone;
  title: string;
  subtitle?: string;
  children: ReactNode;
}) {
  return (
    <div className={styles.page}>
      <KumikoBand />
      <PageFrame width="narrow" layout="gate">
        <header className={styles.header}>
          {icon && (
            <span className={styles.mark} data-tone={tone}>
              <Icon of={icon} size={24} />
            </span>
          )}
          <h1 tabIndex={-1}>{title}</h1>
          {subtitle && <p>{subtitle}</p>}
        </header>
        <div className={styles.content}>{children}</div>
      </PageFrame>
    </div>
  );
}
