import { provider } from '../../../core/account/provider';
import { emptyList, type Page, type PagedList } from '../../../core/data/paged-list';
import { PagedListController } from '../../../core/data/paged-list-controller';
import type { JlptLevel } from '../../../core/models/jlpt-level';
import type { WordSummary } from '../../../core/models/word-summary';
import { Ok, type Result } from '../../../core/network/failure';
import { controller } from '../../../core/state/notifier';
import { inCollectionLater } from '../../collection/collect-word';
import { collectShown } from '../collecting';
import { dictionaryRepositoryProvider } from '../data/dictionary-repository';
import { wordsPerPage } from '../data/kanji-info';

export interface SearchTerms {
  readonly text: string;
  readonly level: JlptLevel | null;
}

const nothing: SearchTerms = { text: '', level: null };

/** The words found, and what they were found for. */
class SearchResultsController extends PagedListController<WordSummary, SearchTerms> {
  protected readonly pageSize = wordsPerPage;

  build(): PagedList<WordSummary, SearchTerms> {
    this.keepFresh();
    return emptyList(nothing);
  }

  /** Without a text there is nothing to find. */
  reset = (): void => this.clear(nothing);

  /** When it fails, the words found for an earlier text are no answer to this one. */
  override async load(query: SearchTerms, isForced?: boolean): Promise<void> {
    await super.load(query, isForced);
    const hasFailed = this.state.query === query && this.state.failure !== null;
    if (hasFailed) this.publish({ items: [], hasMore: false });
  }

  async collectFromResults(wordId: number): Promise<void> {
    const found = this.state.items.find(({ id }) => id === wordId);
    if (!found || found.collected) return;
    const mark = (collected: boolean) => this.change(wordId, (word) => word.copy({ collected }));
    const change = { show: () => mark(true), putBack: () => mark(false) };
    const { jlptLevel: level } = found;
    await collectShown(this.ref, wordId, { level, ...change, later: inCollectionLater });
  }

  protected idOf = ({ id }: WordSummary): number => id;

  protected async fetchPage(
    { text, level }: SearchTerms,
    page: number,
  ): Promise<Result<Page<WordSummary>>> {
    const repository = this.ref.read(dictionaryRepositoryProvider);
    const answer = await repository.searchWords(text, page, level);
    if (answer.is === 'Err') return answer;
    const { value, failure } = answer.value;
    return Ok({ items: value.results, stale: failure });
  }

  protected override async readCopy({ text, level }: SearchTerms) {
    const copy = await this.ref.read(dictionaryRepositoryProvider).readSearchCopy(text, level);
    return copy && { items: copy.value.results };
  }
}

export const searchResultsProvider = provider(
  'searchResultsProvider',
  controller(() => new SearchResultsController()),
  { auto: true },
);
