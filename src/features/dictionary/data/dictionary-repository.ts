import { provider } from '../../../core/account/provider';
import {
  storedReads,
  type ServerDocument,
  type Sourced,
  type StoredReads,
} from '../../../core/data/stored-read';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { readWordSummary, WordSummary } from '../../../core/models/word-summary';
import type { Result } from '../../../core/network/failure';
import { readJsonListOf } from '../../../core/records/json/readers';
import { int, list } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { examplesPerPage } from './examples';
import { kanjiPageReader, wordsPerPage, type KanjiPage } from './kanji-info';
import { readWordDetail, type WordDetail } from './word-detail';

export class SearchPage extends record('SearchPage', {
  results: list(WordSummary),
  page: int,
  pageSize: int,
}) {}

const searchPageReader = (page: number) => (data: unknown) =>
  new SearchPage({ results: readJsonListOf(data, readWordSummary), page, pageSize: wordsPerPage });

/** Words seldom change. */
const cacheFor = 300_000;

/** What was read before opens without a connection too. */
export class DictionaryRepository {
  constructor(private readonly reads: StoredReads) {}

  searchWords(
    text: string,
    page: number,
    level: JlptLevel | null,
  ): Promise<Result<Sourced<SearchPage>>> {
    const levels = level && { levels: JlptLevel.wire[level] };
    return this.read({
      path: '/api/dictionary/search',
      query: { q: text, page, pageSize: wordsPerPage, ...levels },
      read: searchPageReader(page),
      weight: 4,
    });
  }

  fetchKanji(char: string, page = 1): Promise<Result<Sourced<KanjiPage>>> {
    return this.read({
      path: `/api/dictionary/kanji/${encodeURIComponent(char.toWellFormed())}`,
      query: { page, pageSize: wordsPerPage },
      read: kanjiPageReader(page),
    });
  }

  /** With one page of its example sentences. */
  fetchWordFull(wordId: number, page = 1): Promise<Result<Sourced<WordDetail>>> {
    return this.read({
      path: `/api/dictionary/words/${wordId}/full`,
      query: { page, pageSize: examplesPerPage },
      read: readWordDetail,
    });
  }

  private read = <T>(of: ServerDocument<T>) => this.reads.read({ cacheFor, ...of });
}

export const dictionaryRepositoryProvider = provider(
  'dictionaryRepositoryProvider',
  (ref) => new DictionaryRepository(ref.watch(storedReads)),
  { auto: true },
);
