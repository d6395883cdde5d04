import type { ReactNode } from 'react';

import { Card } from '../../../core/design/components/card';
import { playArrowIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import type { HomeFigure } from '../data/home-summary';
import { Counted } from './counted';

import styles from './continue-card.module.css';

/** What is worth doing first, a press away. */
export function OfferCard({
  figure,
  lead,
  title,
  action,
  onTap,
  children,
}: {
  /** What it depends on. */
  figure: HomeFigure;
  lead: string;
  title: ReactNode;
  action: string;
  onTap: () => void;
  children: ReactNode;
}) {
  return (
    <Counted figure={figure}>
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
