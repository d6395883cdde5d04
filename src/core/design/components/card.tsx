import { type CSSProperties, type ReactNode } from 'react';

import { chevronRightIcon } from '../icons/catalogue';
import { Icon, type IconSource } from '../icons/icon';
import { classes } from './classes';
import { Pressable } from './pressable';

import styles from './card.module.css';

/** The colour of a border that says how things stand. */
type CardEdge = 'accent' | 'accentLine' | 'spark' | 'ok' | 'warn' | 'danger';

const edged = (edge: CardEdge | undefined): CSSProperties | undefined =>
  edge && ({ '--edge': `var(--${edge})` } as CSSProperties);

interface CardProps {
  /** `raised`: the one card to act on. `quiet`: what matters less than its neighbours. */
  readonly look?: 'plain' | 'raised' | 'quiet';
  readonly edge?: CardEdge | undefined;
  /** In the grain of Japanese paper, for the one thing a page is about. */
  readonly paper?: boolean;
  /** A strip in the main colour at its lower edge, which says what a press does. */
  readonly foot?: ReactNode;
  /** Makes the whole card one button. */
  readonly onTap?: (() => void) | undefined;
  /** What it is called when it is read aloud, where its text would not do. */
  readonly label?: string;
  readonly disabled?: boolean;
  readonly children: ReactNode;
}

/** Holds what belongs together. */
export function Card(props: CardProps) {
  const { look = 'plain', edge, paper, foot, onTap, label, disabled, children } = props;
  const looks = {
    className: classes(styles.card, styles[look], edge && styles.edge, paper && styles.paper),
    style: edged(edge),
  };
  const content = (
    <>
      {children}
      {foot && <span className={styles.foot}>{foot}</span>}
    </>
  );
  if (!onTap) return <div {...looks}>{content}</div>;
  return (
    <Pressable feel="card" {...looks} aria-label={label} disabled={disabled} onTap={onTap}>
      {content}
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

interface ListRowProps {
  readonly title: ReactNode;
  readonly caption?: ReactNode;
  readonly icon?: IconSource;
  /** In place of the icon: a seal, a portrait. */
  readonly leading?: ReactNode;
  /** `fill`: the main action among its neighbours. */
  readonly look?: 'plain' | 'fill';
  /** At the right end. Else a row that leads somewhere points onward. */
  readonly trailing?: ReactNode;
  readonly onTap?: (() => void) | undefined;
  readonly disabled?: boolean;
}

/** A place to go to or a thing to choose, one below the other; the gap between them is the divider. */
export function ListRow(props: ListRowProps) {
  const { title, caption, icon, leading, look = 'plain', trailing, onTap, disabled } = props;
  const className = classes(styles.row, styles[look]);
  const content = (
    <>
      {leading}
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
  if (!onTap) return <div className={className}>{content}</div>;
  return (
    <Pressable className={className} onTap={onTap} disabled={disabled}>
      {content}
    </Pressable>
  );
}

/** Rows and cards one below the other. For more than some dozens there is `LongList`. */
export const List = ({ children }: { children: ReactNode }) => (
  <div className={styles.list}>{children}</div>
);
