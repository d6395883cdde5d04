import { useId } from 'react';

import { classes } from '../../core/design/components/classes';
import { Icon, type IconSource } from '../../core/design/icons/icon';
import { TourAnchor } from '../../core/tours/tour-anchor';

import styles from './nav-bar.module.css';

export interface NavBarItem {
  readonly label: string;
  readonly icon: IconSource;
  readonly selected: boolean;
  /** What a press opens, where it does not lead to a page. */
  readonly opens?: 'dialog';
  /** Something new waits there: in words, for those who hear the page. Only one item has some. */
  readonly news?: string | undefined;
  /** What the tours call it. */
  readonly anchorId?: string | undefined;
  readonly onTap: () => void;
}

/** A bar at the lower edge of a phone, a rail at the side of anything wider. */
export function NavBar({ label, items }: { label: string; items: readonly NavBarItem[] }) {
  const newsId = useId();
  return (
    <nav className={styles.bar} aria-label={label}>
      {items.map(({ label: name, icon, selected, opens, news, anchorId, onTap }) => (
        <TourAnchor key={name} id={anchorId}>
          <button
            type="button"
            className={classes(styles.item, selected && styles.selected)}
            aria-current={selected && !opens ? 'page' : undefined}
            aria-haspopup={opens}
            aria-expanded={opens && selected}
            aria-describedby={news && newsId}
            onClick={onTap}
          >
            <Icon of={icon} size={22} />
            {news && <i className={styles.news} />}
            <span>{name}</span>
          </button>
        </TourAnchor>
      ))}
      <span id={newsId} hidden>
        {items.find(({ news }) => news)?.news}
      </span>
    </nav>
  );
}
