import type { ReactNode } from 'react';

import { cancelIcon, checkCircleIcon, infoIcon, lightbulbIcon } from '../icons/catalogue';
import { Icon, type IconSource } from '../icons/icon';
import { classes } from './classes';

import styles from './verdict.module.css';

export interface VerdictProps {
  /** Null until there is one: its place is kept free, so that nothing moves when it comes. */
  readonly result: 'ok' | 'danger' | 'warn' | 'info' | null;
  readonly title: string;
  /** Why, in a line or two. */
  readonly note?: ReactNode;
  readonly icon?: IconSource;
  /** At the right end: a plain button, or what was earned. */
  readonly action?: ReactNode;
  /** Stands there until there is a result: the button that asks for one. */
  readonly ask?: ReactNode;
  /** `band` fills the foot of a sheet from edge to edge. */
  readonly look?: 'line' | 'band';
  /** The page says it by itself to those who hear it. */
  readonly quiet?: boolean;
}

const icons = { ok: checkCircleIcon, danger: cancelIcon, warn: lightbulbIcon, info: infoIcon };

/** What became of an answer. */
export function Verdict({
  result,
  title,
  note,
  icon,
  action,
  ask,
  look = 'line',
  quiet = false,
}: VerdictProps) {
  const button = result ? action : ask;
  const Text = quiet ? 'div' : 'output'; // some screen readers take both for the same, and say neither
  return (
    <div className={classes(styles.verdict, styles[look], result && styles[result])}>
      <Text className={styles.text}>
        {result && (
          <>
            <span className={styles.title}>
              <Icon of={icon ?? icons[result]} size={20} />
              {title}
            </span>
            {note && <span className={styles.note}>{note}</span>}
          </>
        )}
      </Text>
      {button && <div className={styles.action}>{button}</div>}
    </div>
  );
}
