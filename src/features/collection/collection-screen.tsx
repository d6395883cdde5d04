import { useState } from 'react';

import { ForLearners } from '../../core/account/for-learners';
import { classes } from '../../core/design/components/classes';
import { PageFrame, PageHeader } from '../../core/design/components/page-frame';
import { Pressable } from '../../core/design/components/pressable';
import { PullToRefresh } from '../../core/design/components/pull-to-refresh';
import { SearchField } from '../../core/design/components/search-field';
import { StatTile } from '../../core/design/components/stat-tile';
import { bookmarkIcon, tuneIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useOverlays } from '../../core/design/overlay/overlays';
import { useWhenShown } from '../../core/router/page-refresh';
import { useNotifier, useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { collectionControllerProvider, collectionStats } from './collection-controller';
import { CollectionFilterSheet, filterSheetTitle } from './collection-filter-sheet';
import type { CollectionFilters } from './collection-filters';
import { CollectionList } from './collection-list';

import styles from './collection.module.css';

export function CollectionGate() {
  const t = useText();
  return (
    <ForLearners
      icon={bookmarkIcon}
      watermark="集"
      title={t('My collection', 'Koleksimu')}
      invitation={t(
        'Sign in to see your collected words and track your progress.',
        'Masuk untuk melihat kosakata yang dikoleksi dan melacak progresmu.',
      )}
    >
      <CollectionScreen />
    </ForLearners>
  );
}

const longestQuery = 100;

function CollectionScreen() {
  const t = useText();
  const overlays = useOverlays();
  const [{ query: filters }, collection] = useNotifier(collectionControllerProvider);
  const [typed, setTyped] = useState('');
  useWhenShown(() => collection.freshen());
  const search = (text: string) => {
    const query = text.slice(0, longestQuery);
    setTyped(query);
    collection.setQuery(query);
  };
  const openFilterSheet = async () => {
    const chosen = await overlays.sheet<CollectionFilters>(t(filterSheetTitle), (close) => (
      <CollectionFilterSheet filters={filters.copy({ query: typed })} close={close} />
    ));
    if (!chosen) return;
    setTyped(chosen.query);
    collection.applyFilters(chosen);
  };
  return (
    <PullToRefresh onRefresh={() => collection.refresh()}>
      <PageFrame width="wide">
        <PageHeader title={t('My collection', 'Koleksimu')} caption="書架" icon={bookmarkIcon} />
        <CollectionHeader />
        <div className={styles.search}>
          <SearchField
            hint={t('Search collection...', 'Cari dalam koleksi...')}
            value={typed}
            onChange={search}
          />
          <FilterButton count={filters.activeFilterCount} onTap={() => void openFilterSheet()} />
        </div>
        <CollectionList />
      </PageFrame>
    </PullToRefresh>
  );
}

function CollectionHeader() {
  const t = useText();
  const stats = useWatch(collectionStats);
  const figures = [
    { label: t('Collected', 'Terkoleksi'), value: stats?.collected, tone: 'ink' },
    { label: t('Due now', 'Jatuh tempo'), value: stats?.due, tone: 'accent' },
    { label: t('Mastered', 'Dikuasai'), value: stats?.mastered, tone: 'spark' },
    { label: t('Difficult', 'Sulit'), value: stats?.leeches, tone: 'difficult' },
  ] as const;
  return (
    <div className={styles.figures}>
      {figures.map((figure) => (
        <StatTile key={figure.label} {...figure} size="small" align="center" />
      ))}
    </div>
  );
}

function FilterButton({ count, onTap }: { count: number; onTap: () => void }) {
  const t = useText();
  const english = count === 0 ? 'Filters' : `Filters, ${count === 1 ? 'one' : count} on`;
  const label = t(english, count === 0 ? 'Filter' : `Filter, ${count} aktif`);
  return (
    <Pressable
      className={classes(styles.filter, count > 0 && styles.filtered)}
      aria-label={label}
      onTap={onTap}
    >
      <Icon of={tuneIcon} size={20} />
      {count > 0 && <span>{count}</span>}
    </Pressable>
  );
}
