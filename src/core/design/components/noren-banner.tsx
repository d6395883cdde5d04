import { Children, type ReactNode } from 'react';

import { classes } from './classes';
import { MixedText } from './mixed-text';

import styles from './noren-banner.module.css';

type NorenTone = 'base' | 'accent' | 'spark';

interface NorenBannerProps {
  readonly title: string;
  readonly subtitle?: string;
  /** Figures at the right, outside of the cloth. */
  readonly trailing?: ReactNode;
  /** `accent` only for what the learner is at. */
  readonly tone?: NorenTone;
}

/** The title of a section, on a small shop curtain that hangs from a rod. */
export function NorenBanner({ title, subtitle, trailing, tone = 'base' }: NorenBannerProps) {
  return (
    <div className={classes(styles.noren, styles[tone])}>
      <div className={styles.cloth}>
        <h2>{title}</h2>
        {subtitle && (
          <span className={styles.subtitle}>
            <span>
              <MixedText text={subtitle} />
            </span>
          </span>
        )}
      </div>
      {trailing && <span className={styles.trailing}>{trailing}</span>}
    </div>
  );
}

/** The cards of a section under its banner. Without cards there is no banner either. */
export function BannerSection({ banner, children }: { banner: ReactNode; children: ReactNode }) {
  if (Children.toArray(children).length === 0) return null;
  return (
    <section className={styles.section}>
      {banner}
      {children}
    </section>
  );
}
