import type { ComponentProps, ReactNode } from 'react';

import { ErrorStateView } from '../../design/components/error-state';
import { LoadMoreRow } from '../../design/components/load-more-row';
import { StaleNote } from '../../design/components/stale-note';
import { to } from '../../places';
import { useRouter } from '../../router/context';
import type { Provider } from '../../state/provider';
import { useNotifier } from '../../state/react';
import type { PagedList } from '../paged-list';

import styles from './reading-view.module.css';

interface Pages {
  refresh(): Promise<void>;
  loadMore(): Promise<void>;
}

/** Draws a list that comes in pages. What could not be read does not pass for an empty one. */
export function PagedListView<T, Q>({
  of,
  skeleton,
  empty,
  more,
  children,
}: {
  of: Provider<PagedList<T, Q>, Pages>;
  /** In the shape of what is coming. */
  skeleton: ReactNode;
  /** Says that there is nothing. */
  empty: ReactNode;
  more?: Omit<ComponentProps<typeof LoadMoreRow>, 'of' | 'onMore'>;
  children: (items: readonly T[]) => ReactNode;
}) {
  const router = useRouter();
  const [list, pages] = useNotifier(of);
  const { items, hasMore, isLoading, failure, stale } = list;
  const again = () => void pages.refresh();
  if (items.length === 0 && failure) {
    return (
      <ErrorStateView
        failure={failure}
        onRetry={again}
        onSignIn={() => router.go(to('/auth/login'))}
        onGoHome={() => router.go(to('/'))}
      />
    );
  }
  if (items.length === 0 && isLoading) return skeleton;
  return (
    <>
      {stale && (
        <div className={styles.note}>
          <StaleNote cause={stale} onRetry={again} />
        </div>
      )}
      {items.length === 0 && !hasMore ? empty : children(items)}
      <LoadMoreRow of={list} onMore={() => void pages.loadMore()} {...more} />
    </>
  );
}
