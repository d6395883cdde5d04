import { family } from '../../../core/account/provider';
import type { Page, PagedList } from '../../../core/data/paged-list';
import { PagedListController } from '../../../core/data/paged-list-controller';
import { reading } from '../../../core/data/reading';
import type { WordSummary } from '../../../core/models/word-summary';
import { Ok, type Result } from '../../../core/network/failure';
import { controller } from '../../../core/state/notifier';
import { dictionaryRepositoryProvider, kanjiDocument } from '../data/dictionary-repository';
import { wordsPerPage, type KanjiPage } from '../data/kanji-info';

/** A kanji with the first words that use it. */
export const kanjiControllerProvider = family(
  'kanjiControllerProvider',
  reading<KanjiPage, string>((_, char) => kanjiDocument(char)),
  { auto: true },
);

/** All words with a kanji. The first page comes with the kanji itself, in one request. */
class KanjiWordsController extends PagedListController<WordSummary, string, string> {
  protected readonly pageSize = wordsPerPage;

  build = (): PagedList<WordSummary, string> => this.begin(this.key);

  protected idOf = ({ id }: WordSummary): number => id;

  protected async fetchPage(char: string, page: number): Promise<Result<Page<WordSummary>>> {
    const answer = await this.ref.read(dictionaryRepositoryProvider).fetchKanji(char, page);
    return answer.is === 'Ok' ? Ok({ items: answer.value.value.words }) : answer;
  }
}

export const kanjiWordsProvider = family(
  'kanjiWordsProvider',
  controller(() => new KanjiWordsController()),
  { auto: true },
);
