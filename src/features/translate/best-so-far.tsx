import type { ReactNode } from 'react';

import { Pill } from '../../core/design/components/badges';
import { percentFromFraction } from '../../core/design/components/score';
import { trophyIcon } from '../../core/design/icons/catalogue';
import { counted } from '../../core/text/format';
import { useText } from '../../core/text/language';

import styles from './best-so-far.module.css';

/** The best score of a text, and in how many attempts. */
export function BestSoFar({
  of: { bestScore, attemptCount },
  children,
}: {
  of: { readonly bestScore: number | null; readonly attemptCount: number | null };
  children?: ReactNode;
}) {
  const t = useText();
  const percent = bestScore === null ? null : percentFromFraction(bestScore);
  return (
    <span className={styles.best}>
      {children}
      {percent !== null && (
        <Pill tone="muted" icon={trophyIcon}>
          {t(`Best ${percent}%`, `Terbaik ${percent}%`)}
        </Pill>
      )}
      {!!attemptCount && t(counted(attemptCount, 'attempt'), `${attemptCount} percobaan`)}
    </span>
  );
}
