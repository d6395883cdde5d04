import type { ReactNode } from 'react';

import { chevronRightIcon } from '../icons/catalogue';
import { Icon, type IconSource } from '../icons/icon';
import { classes } from './classes';
import { Pressable } from './pressable';

import styles from './card.module.css';

interface CardProps {
  /** `raised`: the one card to act on. `quiet`: what matters less than its neighbours. */
  readonly look?: 'plain' | 'raised' | 'quiet';
  /** Makes the whole card one button. */
  readonly onTap?: (() => void) | undefined;
  readonly children: ReactNode;
}

/** Holds what belongs together. */
export function Card({ look = 'plain', onTap, children }: CardProps) {
  const className = classes(styles.card, styles[look]);
  if (!onTap) return <div className={className}>{children}</div>;
  return (
    <Pressable feel="card" className={className} onTap={onTap}>
      {children}
    </Pressable>
  );
}

/** A card in the grain of Japanese paper, for the one thing a page is about. */
export function SurfaceCard({ radius = 16, children }: { radius?: number; children: ReactNode }) {
  return (
    <div className={classes(styles.card, styles.paper)} style={{ borderRadius: radius }}>
      {children}
    </div>
  );
}

export interface ListRowProps {
  readonly title: ReactNode;
  readonly caption?: ReactNode;
  readonly icon?: IconSource;
  /** At the right end. Else a row that leads somewhere points onward. */
  readonly trailing?: ReactNode;
  readonly onTap?: (() => void) | undefined;
  readonly disabled?: boolean;
}

/** A place to go to or a thing to choose, one below the other; the gap between them is the divider. */
export function ListRow({ title, caption, icon, trailing, onTap, disabled }: ListRowProps) {
  const content = (
    <>
      {icon && (
        <span className={styles.rowIcon}>
          <Icon of={icon} size={24} />
        </span>
      )}
      <span className={styles.rowText}>
        <span className={styles.rowTitle}>{title}</span>
        {caption && <span className={styles.rowCaption}>{caption}</span>}
      </span>
      {trailing ?? (onTap && !disabled && <Icon of={chevronRightIcon} size={20} />)}
    </>
  );
  if (!onTap) return <div className={styles.row}>{content}</div>;
  return (
    <Pressable className={styles.row} onTap={onTap} disabled={disabled}>
      {content}
    </Pressable>
  );
}

/** Rows and cards one below the other. In a `long` one only what is near the screen is drawn. */
export const List = ({ long = false, children }: { long?: boolean; children: ReactNode }) => (
  <div className={classes(styles.list, long && styles.long)}>{children}</div>
);
