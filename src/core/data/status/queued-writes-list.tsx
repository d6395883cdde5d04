import type { ReactNode } from 'react';

import { Button } from '../../design/components/button';
import { clockTime, monthDay } from '../../text/format';
import { useText, useUiLocale } from '../../text/language';
import type { QueuedWrite } from '../sync/sync-status';

import styles from './queued-writes-list.module.css';

/** Changes that the learner may throw away. It takes no room when there are none. */
export function QueuedWritesList({
  title,
  explanation,
  tone = 'plain',
  entries,
  onThrowAway,
  children,
}: {
  title: ReactNode;
  explanation: string;
  tone?: 'plain' | 'warn';
  entries: readonly QueuedWrite[];
  onThrowAway: (id: number) => void;
  children?: ReactNode;
}) {
  const t = useText();
  const locale = useUiLocale();
  if (entries.length === 0) return null;
  return (
    <section className={styles.panel} data-tone={tone}>
      <h3 className={styles.title}>{title}</h3>
      <p>{explanation}</p>
      <ul className={styles.rows}>
        {entries.map(({ id, createdAt }) => (
          <li key={id}>
            {`${monthDay(createdAt, locale)} ${clockTime(createdAt, locale)}`}
            <Button look="plain" onTap={() => onThrowAway(id)}>
              {t('Throw away', 'Buang')}
            </Button>
          </li>
        ))}
      </ul>
      {children}
    </section>
  );
}
