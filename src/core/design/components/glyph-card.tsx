import type { CSSProperties, ReactNode } from 'react';

import { Icon, type IconSource } from '../icons/icon';
import { Card } from './card';

import styles from './glyph-card.module.css';

/** A place to go to, with the kanji that stands for it in its corner. */
export const GlyphCard = ({
  glyph,
  icon,
  title,
  caption,
  trailing,
  look = 'plain',
  onTap,
}: {
  glyph: string;
  icon: IconSource;
  title: string;
  caption?: string | undefined;
  /** A count in the upper corner. */
  trailing?: ReactNode;
  /** `raised`: what comes first. `quiet`: what is not open yet. */
  look?: 'plain' | 'raised' | 'quiet';
  onTap: () => void;
}) => (
  <Card look={look} onTap={onTap}>
    <span className={styles.content}>
      <span className={styles.glyph} lang="ja" aria-hidden="true">
        {glyph}
      </span>
      <span className={styles.icon}>
        <Icon of={icon} size={20} />
      </span>
      <span className={styles.title}>
        {title}
        {trailing && <span className="visually-hidden">,</span>}
      </span>
      {trailing && <span className={styles.trailing}>{trailing}</span>}
      {caption && <span className={styles.caption}>{caption}</span>}
    </span>
  </Card>
);

/** Cards side by side, as many as fit, or as many as `most` says. */
export const GlyphCards = ({
  least = 188,
  most = 9,
  children,
}: {
  /** The width (px) of a card from which on there is room for another one. */
  least?: number;
  most?: number;
  children: ReactNode;
}) => (
  <div
    className={styles.cards}
    style={{ '--least': `${least}px`, '--most': most } as CSSProperties}
  >
    {children}
  </div>
);
