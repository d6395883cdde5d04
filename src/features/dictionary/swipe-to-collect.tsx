import type { ReactNode } from 'react';

import { SwipeRow } from '../../core/design/components/swipe-row';
import { bookmarkAddIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useText } from '../../core/text/language';

/** Null once it is collected: the row stays, and with it the focus. */
export function SwipeToCollect({
  onCollect,
  children,
}: {
  onCollect: (() => void) | null;
  children: ReactNode;
}) {
  const t = useText();
  const behind = onCollect && (
    <>
      <span>{t('Add to collection', 'Tambah ke koleksi')}</span>
      <Icon of={bookmarkAddIcon} size={20} />
    </>
  );
  return (
    <SwipeRow behind={behind} onSwipe={() => onCollect?.()}>
      {children}
    </SwipeRow>
  );
}
