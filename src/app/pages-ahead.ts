import { apiClientProvider } from '../core/account/api';
import { chosenLevelProvider } from '../core/account/chosen-level';
import type { Reading } from '../core/data/reading';
import { amountAhead } from '../core/data/sync/amount-ahead';
import { withTexts } from '../core/models/jlpt-level';
import type { Result } from '../core/network/failure';
import { ownPrefs } from '../core/platform/prefs';
import { isoText } from '../core/records/time';
import { settingsBootstrapControllerProvider } from '../core/settings/account-settings';
import type { Container } from '../core/state/container';
import type { Provider } from '../core/state/provider';
import { CollectionFilters } from '../features/collection/collection-filters';
import { collectionRepositoryProvider } from '../features/collection/collection-repository';
import { reviewStats, syllabusMastery } from '../features/flashcards/stats/stats-repository';
import { grammarSummary } from '../features/grammar/grammar-browse-controller';
import { practiceHubControllerProvider } from '../features/home/practice/practice-hub';
import {
  readingRepositoryProvider,
  readingShelf,
} from '../features/reading/data/reading-repository';
import {
  translateRepositoryProvider,
  translateShelf,
} from '../features/translate/data/translation-repository';
import { drawCatalog, drawQueue } from '../features/writing/hub/draw-catalog';

const key = 'velunkora_pages_ahead';
const textsAhead = 3;

/**
 * Keeps what a learner would miss on a weekend without a connection, whether they have opened it before or
 * not: once a day, and only where data is cheap.
 */
export async function fetchPagesAhead(scope: Container): Promise<void> {
  const own = scope.read(ownPrefs);
  const today = isoText(scope.read(apiClientProvider).serverNow()).slice(0, 10);
  if (amountAhead(scope) !== 'many' || own.read(key) === today) return;
  const level = withTexts(scope.read(chosenLevelProvider));
  const pages: readonly Provider<Reading<unknown>>[] = [
    practiceHubControllerProvider,
    settingsBootstrapControllerProvider,
    reviewStats,
    syllabusMastery,
    grammarSummary,
    drawQueue,
    drawCatalog({ script: 'hiragana' }),
    drawCatalog({ script: 'katakana' }),
  ];
  for (const page of pages) if (!(await readOnce(scope, page))) return;
  const collection = scope.read(collectionRepositoryProvider);
  const isKept =
    (await collection.fetchPage(new CollectionFilters(), 1)).is === 'Ok' &&
    (await collection.fetchStats()).is === 'Ok' &&
    (await keepTexts(scope, readingShelf(level), readingRepositoryProvider)) &&
    (await keepTexts(scope, translateShelf(level), translateRepositoryProvider));
  if (isKept) own.write(key, today); // else once there is a connection again
}

/** The next ones that the learner has not tried. False when one did not come. */
async function keepTexts(
  scope: Container,
  shelf: Provider<Reading<readonly { id: string; attemptCount: number | null }[]>>,
  repository: Provider<{ fetchPassage(id: string, isForced: boolean): Promise<Result<unknown>> }>,
): Promise<boolean> {
  const texts = await readOnce(scope, shelf);
  const next = texts?.filter(({ attemptCount }) => !attemptCount).slice(0, textsAhead);
  for (const { id } of next ?? []) {
    const answer = await scope.read(repository).fetchPassage(id, false);
    if (answer.is === 'Err') return false;
  }
  return texts !== null;
}

/** Reads it as its page would, which keeps a copy. Null when there is no news of it. */
function readOnce<T>(scope: Container, page: Provider<Reading<T>>): Promise<T | null> {
  return new Promise((resolve) => {
    const check = () => {
      const { isLoading, known, stale } = scope.read(page);
      if (isLoading) return;
      stop();
      resolve(known && !stale ? known.value : null);
    };
    const stop = scope.subscribe(page, check);
    check();
  });
}
