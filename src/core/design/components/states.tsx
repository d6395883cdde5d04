import type { ReactNode } from 'react';

import { GuidedOnly } from '../density';
import { Icon, type IconSource } from '../icons/icon';
import { classes } from './classes';
import { Spinner } from './spinner';

import styles from './states.module.css';

type LoadingStateSize = 'small' | 'medium';
type EmptyStateSurface = 'none' | 'dashed';
type EmptyStateSize = 'small' | 'medium' | 'large';

/** Says that there is nothing here yet, and what would bring something. */
export function EmptyStateView({
  title,
  body,
  bodyGuidedOnly = false,
  icon,
  figure,
  watermark,
  action,
  size = 'medium',
  surface = 'none',
}: {
  title: string;
  body?: string | undefined;
  /** Those who want few words can do without the body. */
  bodyGuidedOnly?: boolean;
  icon?: IconSource | undefined;
  /** Stands where the icon would, such as a mascot. */
  figure?: ReactNode;
  /** One Japanese character, large behind the text. */
  watermark?: string | undefined;
  action?: ReactNode;
  size?: EmptyStateSize;
  surface?: EmptyStateSurface;
}) {
  const text = body && <p className={styles.text}>{body}</p>;
  return (
    <div className={classes(styles.empty, styles[size], styles[surface])}>
      {watermark && (
        <span className={styles.watermark} lang="ja" aria-hidden="true">
          {watermark}
        </span>
      )}
      {figure ?? (icon && <EmptyStateIcon of={icon} />)}
      <h2 className={styles.emptyTitle}>{title}</h2>
      {text && (bodyGuidedOnly ? <GuidedOnly>{text}</GuidedOnly> : text)}
      {action && <div className={styles.action}>{action}</div>}
    </div>
  );
}

export const EmptyStateIcon = ({ of }: { of: IconSource }) => (
  <span className={styles.glyph}>
    <Icon of={of} size={24} />
  </span>
);

/** The label is read aloud, and shown only where the page has no other words. */
export function LoadingStateView({
  label,
  showLabel = false,
  size = 'medium',
}: {
  label: string;
  showLabel?: boolean;
  size?: LoadingStateSize;
}) {
  return (
    <output className={classes(styles.loading, styles[size])} aria-label={label}>
      <Spinner size={24} />
      {showLabel && <p>{label}</p>}
    </output>
  );
}
