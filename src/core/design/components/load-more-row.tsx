import { useEffect, useEffectEvent, useRef } from 'react';

import { useText } from '../../text/language';
import { useInSight } from '../in-sight';
import { Button } from './button';
import { LoadingStateView } from './states';

import styles from './load-more-row.module.css';

interface GrowingList {
  readonly items: readonly unknown[];
  readonly hasMore: boolean;
  readonly isLoadingMore: boolean;
  readonly failure: unknown;
}

/** The end of a list that has more pages. `automatic`: the next one comes while the learner scrolls. */
export function LoadMoreRow({
  of,
  onMore,
  automatic = false,
  ahead = 600,
  label,
}: {
  of: GrowingList;
  onMore: () => void;
  automatic?: boolean;
  /** How far (px) below the visible part the next page is already asked for. */
  ahead?: number;
  /** What is on its way, for those who hear the page. */
  label?: string;
}) {
  const t = useText();
  const { items, hasMore, isLoadingMore, failure } = of;
  const row = useRef<HTMLDivElement>(null);
  const more = useEffectEvent(onMore);
  // Looked at anew for each page, as a short one may leave the row in sight.
  useEffect(() => {
    if (!automatic || !hasMore || !row.current) return;
    const watch = new IntersectionObserver(
      // A busy page hears of several changes at once, the newest last.
      (changes) => {
        if (changes.at(-1)?.isIntersecting) more();
      },
      // The one for a page that scrolls, the other for a list inside of it.
      { rootMargin: `0px 0px ${ahead}px`, scrollMargin: `0px 0px ${ahead}px` },
    );
    watch.observe(row.current);
    return () => watch.disconnect();
  }, [automatic, ahead, hasMore, items.length]);

  if (!hasMore) return null;
  const isWaiting = automatic && !failure;
  return (
    <div ref={row} className={styles.row}>
      {isWaiting ? (
        isLoadingMore && <Wheel label={label ?? t('Loading...', 'Memuat...')} />
      ) : (
        <Button look="line" busy={isLoadingMore} onTap={onMore}>
          {isLoadingMore
            ? t('Loading...', 'Memuat...')
            : failure
              ? t('Try again', 'Coba lagi')
              : t('Load more', 'Muat lebih banyak')}
        </Button>
      )}
    </div>
  );
}

/** The row is loaded ahead, so that it is seldom seen: a wheel that turns costs as much out of sight. */
function Wheel({ label }: { label: string }) {
  const place = useRef<HTMLDivElement>(null);
  const isSeen = useInSight(place);
  return (
    <div ref={place} className={styles.wheel}>
      {isSeen && <LoadingStateView label={label} size="small" />}
    </div>
  );
}
