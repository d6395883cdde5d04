import { LoadMoreRow } from '../../../core/design/components/load-more-row';
import { StaleNote } from '../../../core/design/components/stale-note';
import { StaggeredItem } from '../../../core/design/motion/staggered-column';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useNotifier, useWatch } from '../../../core/state/react';
import { collectedHere } from '../../collection/collect-word';
import { DictionaryCredit } from '../dictionary-credit';
import { DictionaryResultRow } from '../dictionary-result-row';
import { searchResultsProvider } from './search-results';

import styles from './search.module.css';

/** The words found, page after page. */
export function SearchResultList() {
  const router = useRouter();
  const [found, results] = useNotifier(searchResultsProvider);
  const collected = useWatch(collectedHere);
  return (
    <div className={styles.list}>
      {found.stale && <StaleNote cause={found.stale} onRetry={() => void results.refresh()} />}
      {found.items.map((word, index) => (
        <StaggeredItem key={word.id} index={index}>
          <DictionaryResultRow
            word={collected.has(word.id) ? word.copy({ collected: true }) : word}
            onOpen={() => router.go(to('/dictionary/:id', { id: String(word.id) }))}
            onCollect={
              word.collected === null ? undefined : () => void results.collectFromResults(word.id)
            }
          />
        </StaggeredItem>
      ))}
      <LoadMoreRow of={found} onMore={() => void results.loadMore()} />
      <DictionaryCredit />
    </div>
  );
}
