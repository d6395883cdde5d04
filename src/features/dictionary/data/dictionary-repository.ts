/*
 * Reads searches, kanji and words of the dictionary through the stored reads. Each request is
 * described by a document with its path, query, reader and cache time, and the repository only
 * picks the document and passes it on. The same arguments describe the same document, which is how
 * a search and the copy kept of it find each other. Results come as Sourced, so the caller gets
 * the origin along with the value.
 */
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

class SearchPage extends record('SearchPage', {
  results: list(WordSummary),
  page: int,
  pageSize: int,
}) {}

/**
 * The reply is a bare list of words, so the page number is taken from the request and the size
 * from the constant that was sent with it.
 */
const searchPageReader = (page: number) => (data: unknown) =>
  new SearchPage({ results: readJsonListOf(data, readWordSummary), page, pageSize: wordsPerPage });

/** Words seldom change. */
const cacheFor = 300_000;

/**
 * Without a level the query has no `levels` at all, rather than an empty one. The reader gets the
 * same page as the query, or the result would carry a wrong number.
 */
const searchDocument = (
  text: string,
  page: number,
  level: JlptLevel | null,
): ServerDocument<SearchPage> => ({
  path: '/api/dictionary/search',
  query: {
    q: text,
    page,
    pageSize: wordsPerPage,
    ...(level && { levels: JlptLevel.wire[level] }),
  },
  read: searchPageReader(page),
  weight: 4,
  cacheFor,
});

/**
 * A lone half of a surrogate pair makes encodeURIComponent throw. toWellFormed turns it into
 * U+FFFD first, so odd input becomes a normal request.
 */
export const kanjiDocument = (char: string, page = 1): ServerDocument<KanjiPage> => ({
  path: `/api/dictionary/kanji/${encodeURIComponent(char.toWellFormed())}`,
  query: { page, pageSize: wordsPerPage },
  read: kanjiPageReader(page),
  cacheFor,
});

/** A word with one page of its example sentences. */
export const wordDocument = (wordId: number, page = 1): ServerDocument<WordDetail> => ({
  path: `/api/dictionary/words/${wordId}/full`,
  query: { page, pageSize: examplesPerPage },
  read: readWordDetail,
  cacheFor,
});

/** What was read before opens without a connection too. */
class DictionaryRepository {
  constructor(private readonly reads: StoredReads) {}

  searchWords = (
    text: string,
    page: number,
    level: JlptLevel | null,
  ): Promise<Result<Sourced<SearchPage>>> => this.reads.read(searchDocument(text, page, level));

  /**
   * Only the first page is looked up. A missing copy is null and not a failure, so there is no
   * Result to unpack.
   */
  readSearchCopy = (text: string, level: JlptLevel | null): Promise<Sourced<SearchPage> | null> =>
    this.reads.readCopy(searchDocument(text, 1, level));

  /**
   * An omitted page stays undefined on the way and becomes 1 in the document, as it does for a
   * word below.
   */
  fetchKanji = (char: string, page?: number): Promise<Result<Sourced<KanjiPage>>> =>
    this.reads.read(kanjiDocument(char, page));

  fetchWordFull = (wordId: number, page?: number): Promise<Result<Sourced<WordDetail>>> =>
    this.reads.read(wordDocument(wordId, page));
}

export const dictionaryRepositoryProvider = provider(
  'dictionaryRepositoryProvider',
  (ref) => new DictionaryRepository(ref.watch(storedReads)),
  { auto: true },
);
