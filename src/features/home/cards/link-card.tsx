import type { ReactNode } from 'react';

import { Card } from '../../../core/design/components/card';
import { chevronRightIcon } from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';

import styles from './link-card.module.css';

/** A place to go to, with a line on how things stand there. */
export const HomeLinkCard = ({
  icon,
  title,
  caption,
  tone = 'accent',
  look,
  leadsTo,
  onTap,
}: {
  icon: IconSource;
  title: string;
  caption?: ReactNode;
  tone?: 'accent' | 'spark' | 'muted';
  look?: 'quiet';
  /** Read out at the end, where title and caption do not say what a press does. */
  leadsTo?: string;
  onTap: () => void;
}) => (
  <Card {...(look && { look })} onTap={onTap}>
    <span className={styles.row}>
      <span className={styles[tone]}>
        <Icon of={icon} size={24} />
      </span>
      <span className={styles.text}>
        <span className={styles.title}>{title}</span>
        {caption && <span className={styles.caption}>{caption}</span>}
      </span>
      <span className={styles.muted}>
        <Icon of={chevronRightIcon} size={20} label={leadsTo} />
      </span>
    </span>
  </Card>
);
