/*
 * Gives a page its outer frame and its heading. The two are independent: the frame turns width and
 * layout into classes on the `main` element, and the header lays out the title with its optional
 * parts.
 */
import type { ReactNode } from 'react';

import { GuidedOnly } from '../density';
import { Icon, type IconSource } from '../icons/icon';
import { classes } from './classes';

import styles from './page-frame.module.css';

type PageLayout = 'page' | 'gate';
export type PageWidth = 'narrow' | 'regular' | 'wide';

/** Keeps the content of a page readable: its width and its margins. A `gate` stands alone. */
export function PageFrame({
  width = 'regular',
  layout = 'page',
  children,
}: {
  width?: PageWidth;
  layout?: PageLayout;
  children: ReactNode;
}) {
  // `main` is the landmark of the whole page, so a page should hold one frame.
  return <main className={classes(styles.frame, styles[width], styles[layout])}>{children}</main>;
}

/**
 * The `h1` has a `tabIndex` of -1: script can move the focus to it, but the Tab key passes it by.
 * The subtitle goes through `GuidedOnly`, so passing one does not ensure that it is seen.
 */
export function PageHeader({
  title,
  subtitle,
  caption,
  icon,
  trailing,
}: {
  title: string;
  subtitle?: string;
  /** A short Japanese word beside the title. */
  caption?: string;
  icon?: IconSource;
  trailing?: ReactNode;
}) {
  return (
    <header className={styles.header}>
      <h1 className={styles.title} tabIndex={-1}>
        {icon && <Icon of={icon} size={22} />}
        <span>
          {title}{' '}
          {caption && (
            <small className={styles.caption} lang="ja">
              {caption}
            </small>
          )}
        </span>
      </h1>
      {trailing && <div className={styles.trailing}>{trailing}</div>}
      {subtitle && (
        <GuidedOnly>
          <p className={styles.subtitle}>{subtitle}</p>
        </GuidedOnly>
      )}
    </header>
  );
}
