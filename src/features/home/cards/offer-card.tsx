import type { ReactNode } from 'react';

import { Card } from '../../../core/design/components/card';
import { playArrowIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { Counted } from './counted';

import styles from './continue-card.module.css';

/** What is worth doing first, a press away. */
export function OfferCard({
  lead,
  title,
  action,
  onTap,
  children,
}: {
  lead: string;
  title: ReactNode;
  action: string;
  onTap: () => void;
  children: ReactNode;
}) {
  return (
    <Counted>
      <Card
        paper
        look="raised"
        onTap={onTap}
        foot={
          <>
            <Icon of={playArrowIcon} size={20} />
            {action}
          </>
        }
      >
        <span className={styles.lead}>{lead}</span>
        <span className={styles.title}>{title}</span>
        {children}
      </Card>
    </Counted>
  );
}
