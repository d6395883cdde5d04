import { useRef, type ReactNode } from 'react';

import { bookmarkAddIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useText } from '../../core/text/language';

import styles from './dictionary.module.css';

/**
 * A row that is pushed aside with a finger and springs back. It is scrolled, so that the browser itself
 * tells this from scrolling the list.
 */
export function SwipeToCollect({
  onCollect,
  children,
}: {
  onCollect: () => void;
  children: ReactNode;
}) {
  const t = useText();
  const track = useRef<HTMLDivElement>(null);
  const rest = () => {
    const { scrollLeft = 0, scrollWidth = 0, clientWidth = 0 } = track.current ?? {};
    if (scrollLeft === 0 || scrollLeft < (scrollWidth - clientWidth) / 2) return;
    track.current?.scrollTo({ left: 0, behavior: 'smooth' });
    onCollect();
  };
  return (
    <div ref={track} className={styles.swipe} onScrollEnd={rest}>
      {children}
      <div className={styles.behind} aria-hidden="true">
        <span>{t('Add to collection', 'Tambah ke koleksi')}</span>
        <Icon of={bookmarkAddIcon} size={20} />
      </div>
    </div>
  );
}
