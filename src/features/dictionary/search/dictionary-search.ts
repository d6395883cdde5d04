import { provider } from '../../../core/account/provider';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { delayed, type Delayed } from '../../../core/platform/delayed';
import { optional } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { controller, RecordController } from '../../../core/state/notifier';
import { recentSearchLogProvider } from './recent-searches';
import { parseSearchQuery, SearchQuery } from './search-query';
import { searchResultsProvider } from './search-results';

/** So long nothing is typed before the search begins. */
const pause = 300;

class SearchState extends record('SearchState', {
  query: SearchQuery,
  level: optional(JlptLevel),
}) {}

/** What the learner looks for. It is searched once they rest; `searchResultsProvider` has what was found. */
class DictionarySearchController extends RecordController<SearchState> {
  private waiting!: Delayed;

  build(): SearchState {
    this.waiting = delayed(this.ref, pause, { whenLeft: 'drop' });
    // What was found, and is noted down, stays as long as the search does.
    this.ref.listen(searchResultsProvider, () => {});
    this.ref.listen(recentSearchLogProvider, () => {});
    return new SearchState({ query: parseSearchQuery('') });
  }

  /** The text has changed. */
  setQuery(input: string): void {
    this.look(parseSearchQuery(input));
  }

  /** For a text that was not typed letter by letter. */
  searchNow(input: string): void {
    this.setQuery(input);
    this.waiting.flush();
  }

  useKanaHint(): void {
    const { kanaHint } = this.state.query;
    if (kanaHint !== null) this.look(parseSearchQuery(kanaHint));
  }

  /** The level chosen already is taken back. */
  setLevel(level: JlptLevel | null): void {
    this.change({ level: level === this.state.level ? null : level });
    this.retrySearch();
  }

  searchAllLevels(): void {
    this.setLevel(null);
  }

  retrySearch(): void {
    this.waiting.cancel();
    if (this.state.query.kind === 'ready') void this.search();
  }

  private look(query: SearchQuery): void {
    this.change({ query });
    this.waiting.cancel();
    if (query.kind !== 'ready') this.ref.control(searchResultsProvider).reset();
    else if (!this.isShown()) this.waiting.schedule(() => this.search());
  }

  /** What is found already, or on its way, is not asked for again. */
  private isShown(): boolean {
    const { query, failure } = this.ref.read(searchResultsProvider);
    const { query: wanted, level } = this.state;
    return !failure && query.text === wanted.text && query.level === level;
  }

  private async search(): Promise<void> {
    const { ref } = this;
    const { query, level } = this.state;
    const terms = { text: query.text, level };
    await ref.control(searchResultsProvider).load(terms);
    if (!ref.alive) return;
    const found = ref.read(searchResultsProvider);
    if (found.query !== terms || found.failure || found.items.length === 0) return;
    ref.control(recentSearchLogProvider).record(terms.text);
  }
}

export const dictionarySearchProvider = provider(
  'dictionarySearchProvider',
  controller(() => new DictionarySearchController()),
  { auto: true },
);
