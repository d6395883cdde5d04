import type { ReactNode } from 'react';

import { Button } from '../../../core/design/components/button';
import { Card, SurfaceCard } from '../../../core/design/components/card';
import { StatTile } from '../../../core/design/components/stat-tile';
import { errorCopyFor } from '../../../core/design/error-copy';
import { cloudOffIcon } from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import type { ApiFailure } from '../../../core/network/failure';
import { useText, type Both } from '../../../core/text/language';

import styles from './review-stats.module.css';

/** One subject of the statistics. */
export function StatsSection({
  title,
  caption,
  icon,
  trailing,
  isFirst = false,
  children,
}: {
  title: string;
  caption?: string;
  icon?: IconSource;
  trailing?: ReactNode;
  /** What the page is about lies on paper. */
  isFirst?: boolean;
  children: ReactNode;
}) {
  const Surface = isFirst ? SurfaceCard : Card;
  return (
    <Surface>
      <header className={styles.head}>
        <h2>
          {icon && <Icon of={icon} size={20} />}
          <span>{title}</span>
        </h2>
        {trailing}
      </header>
      {caption && <p className={styles.caption}>{caption}</p>}
      <div className={styles.body}>{children}</div>
    </Surface>
  );
}

export function StatsErrorLine({
  failure,
  message,
  again,
}: {
  failure: ApiFailure;
  message: Both;
  again: () => void;
}) {
  const t = useText();
  const isLineDown = failure.is === 'network';
  return (
    <div className={styles.error}>
      <Icon of={cloudOffIcon} size={20} />
      <p>{t(isLineDown ? errorCopyFor(failure).title : message)}</p>
      <Button look="plain" onTap={again}>
        {t('Try again', 'Coba lagi')}
      </Button>
    </div>
  );
}

/** A figure on a ground of its own. Where there is nothing, it steps back. */
export function StatsValueTile({
  value,
  label,
  note,
  icon,
  iconColor = 'var(--inkMuted)',
}: {
  value: string;
  label: string;
  note?: string | null;
  icon?: IconSource;
  iconColor?: string;
}) {
  return (
    <div className={styles.tile}>
      {icon && (
        <span style={{ color: iconColor }}>
          <Icon of={icon} size={20} />
        </span>
      )}
      <StatTile
        align="center"
        size="small"
        tone={/[1-9]/.test(value) ? 'ink' : 'muted'}
        valueText={value}
        label={label}
      />
      {note && <p className={styles.tileNote}>{note}</p>}
    </div>
  );
}
