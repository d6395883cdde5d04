import type { ReactNode } from 'react';

import type { EmptyStateSize, EmptyStateSurface } from '../../models/design';
import { GuidedOnly } from '../density';
import { Icon, type IconSource } from '../icons/icon';
import { classes } from './classes';
import { Spinner } from './spinner';

import styles from './states.module.css';

/** Says that there is nothing here yet, and what would bring something. */
export function EmptyStateView({
  title,
  body,
  icon,
  watermark,
  action,
  size = 'medium',
  surface = 'none',
}: {
  title: string;
  body?: string | undefined;
  icon?: IconSource;
  /** One Japanese character, large behind the text. */
  watermark?: string;
  action?: ReactNode;
  size?: EmptyStateSize;
  surface?: EmptyStateSurface;
}) {
  return (
    <div className={classes(styles.empty, styles[size], styles[surface])}>
      {watermark && (
        <span className={styles.watermark} lang="ja" aria-hidden="true">
          {watermark}
        </span>
      )}
      {icon && (
        <span className={styles.glyph}>
          <Icon of={icon} size={24} />
        </span>
      )}
      <h2 className={styles.emptyTitle}>{title}</h2>
      {body && (
        <GuidedOnly>
          <p className={styles.text}>{body}</p>
        </GuidedOnly>
      )}
      {action}
    </div>
  );
}

/** The label is read aloud, and shown only where the page has no other words. */
export function LoadingStateView({ label, showLabel }: { label: string; showLabel?: boolean }) {
  return (
    <output className={styles.loading} aria-label={label}>
      <Spinner size={24} />
      {showLabel && <p>{label}</p>}
    </output>
  );
}

/** Grey rows in the shape of the list that is coming. */
export function SkeletonList({ rows }: { rows: number }) {
  return (
    <div className={styles.skeleton} aria-hidden="true">
      {Array.from({ length: rows }, (_, row) => (
        <div key={row} className={styles.skeletonRow}>
          <span className={styles.circle} />
          <span>
            <SkeletonLine width={0.7 - (row % 3) * 0.08} height={13} />
            <SkeletonLine width={0.45 + (row % 2) * 0.1} height={10} />
          </span>
        </div>
      ))}
    </div>
  );
}

/** A grey bar over a share of the width. */
export function SkeletonLine({ width, height }: { width: number; height: number }) {
  const share = Math.min(Math.max(width, 0), 1);
  return <span className={styles.line} style={{ width: `${share * 100}%`, height }} />;
}
