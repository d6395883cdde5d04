import type { PagedList } from '../../../core/data/paged-list';
import { Button } from '../../../core/design/components/button';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { SkeletonCards } from '../../../core/design/components/skeleton';
import { EmptyStateView } from '../../../core/design/components/states';
import { errorCopyFor } from '../../../core/design/error-copy';
import { keyboardIcon, searchOffIcon, shortTextIcon } from '../../../core/design/icons/catalogue';
import type { WordSummary } from '../../../core/models/word-summary';
import { to } from '../../../core/places';
import { LiveRegion } from '../../../core/practice/live-region';
import { useRouter } from '../../../core/router/context';
import { useNotifier, useWatch } from '../../../core/state/react';
import { counted } from '../../../core/text/format';
import { both, useText, type Both } from '../../../core/text/language';
import { dictionarySearchProvider } from './dictionary-search';
import { RecentSearchesPanel } from './recent-searches-panel';
import { SearchResultList } from './search-result-list';
import { searchResultsProvider, type SearchTerms } from './search-results';

import styles from './search.module.css';

/** What was found, or why there is nothing to see. */
export function SearchResultsArea({ onPick }: { onPick: (text: string) => void }) {
  const t = useText();
  const { query, level } = useWatch(dictionarySearchProvider);
  const found = useWatch(searchResultsProvider);
  const isWaiting =
    found.isLoading || found.query.text !== query.text || found.query.level !== level;
  return (
    <section className={styles.results} aria-busy={query.kind === 'ready' && isWaiting}>
      <LiveRegion text={query.kind === 'ready' && !isWaiting ? t(foundText(found)) : null} />
      <Body isWaiting={isWaiting} onPick={onPick} />
    </section>
  );
}

/** What a search has brought, for those who hear the page. */
function foundText({
  items: { length },
  hasMore,
  failure,
}: PagedList<WordSummary, SearchTerms>): Both {
  if (length === 0) return failure ? errorCopyFor(failure).title : noMatches;
  if (hasMore)
    return both(`More than ${length} words found`, `Lebih dari ${length} kata ditemukan`);
  return both(`${counted(length, 'word')} found`, `${length} kata ditemukan`);
}

const noMatches = both('No matching words', 'Tidak ada kata yang cocok');

function Body({ isWaiting, onPick }: { isWaiting: boolean; onPick: (text: string) => void }) {
  const t = useText();
  const router = useRouter();
  const [{ query }, search] = useNotifier(dictionarySearchProvider);
  const { items, failure, isLoading } = useWatch(searchResultsProvider);
  if (failure && items.length === 0 && !isLoading) {
    return (
      <ErrorStateView
        failure={failure}
        onRetry={() => search.retrySearch()}
        onSignIn={() => router.go(to('/auth/login'))}
        onGoHome={() => router.go(to('/'))}
      />
    );
  }
  if (query.kind === 'empty') return <RecentSearchesPanel onPick={onPick} />;
  if (query.kind === 'tooShort') {
    return (
      <EmptyStateView
        size="large"
        icon={keyboardIcon}
        watermark="辞"
        title={t(
          'Type two letters or one Japanese character',
          'Ketik dua huruf atau satu karakter Jepang',
        )}
      />
    );
  }
  if (query.kind === 'tooLong') {
    return (
      <EmptyStateView
        size="large"
        icon={shortTextIcon}
        watermark="辞"
        title={t('Search with 100 characters or fewer', 'Cari dengan maksimal 100 karakter')}
      />
    );
  }
  // The words found last stay until the next ones have come, so that the page does not flicker.
  if (items.length > 0) return <SearchResultList />;
  return isWaiting ? <ResultsPlaceholder /> : <NoMatches />;
}

function ResultsPlaceholder() {
  const t = useText();
  return (
    <output className={styles.list} aria-label={t('Loading...', 'Memuat...')}>
      <SkeletonCards count={4} height={78} />
    </output>
  );
}

function NoMatches() {
  const t = useText();
  const [{ level }, search] = useNotifier(dictionarySearchProvider);
  return (
    <EmptyStateView
      size="large"
      icon={searchOffIcon}
      watermark="辞"
      title={t(noMatches)}
      body={
        level
          ? t(
              'Try another spelling, or widen the search to every JLPT level.',
              'Coba ejaan lain, atau perluas pencarian ke semua level JLPT.',
            )
          : t('Try another spelling.', 'Coba ejaan lain.')
      }
      action={
        level && (
          <Button look="tonal" onTap={() => search.searchAllLevels()}>
            {t('Search all levels', 'Cari semua level')}
          </Button>
        )
      }
    />
  );
}
