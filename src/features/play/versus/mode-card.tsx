import { Card } from '../../../core/design/components/card';
import { Spinner } from '../../../core/design/components/spinner';
import { chevronRightIcon, lockIcon } from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';

import styles from './versus.module.css';

/** A way to begin a match. Without `onTap` it is not open yet. */
export function ModeCard({
  title,
  description,
  icon,
  isFirst = false,
  busy = false,
  onTap,
}: {
  title: string;
  description: string;
  icon: IconSource;
  isFirst?: boolean;
  /** Its press is on its way. */
  busy?: boolean;
  onTap?: (() => void) | undefined;
}) {
  return (
    <Card look={onTap ? (isFirst ? 'raised' : 'plain') : 'quiet'} onTap={onTap}>
      <span className={styles.way} data-open={!!onTap}>
        <Icon of={icon} size={24} />
        <span className={styles.wayText}>
          <strong>{title}</strong>
          <span>{description}</span>
        </span>
        {busy ? (
          <Spinner size={20} />
        ) : (
          <Icon of={onTap ? chevronRightIcon : lockIcon} size={onTap ? 20 : 16} />
        )}
      </span>
    </Card>
  );
}
