import { apiClientProvider } from '../../../core/account/api';
import { family, provider } from '../../../core/account/provider';
import type { Hear, Outbox } from '../../../core/data/outbox/outbox';
import { reading } from '../../../core/data/reading';
import { storedReads, type StoredReads } from '../../../core/data/stored-read';
import { outboxProvider } from '../../../core/data/sync/providers';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { ignoreData, type ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import { TextRepository } from '../../../core/practice/text/text-repository';
import {
  readPassage,
  readPassageSummaries,
  readQuestions,
  type ComprehensionQuestion,
  type ReadingPassage,
} from './passage';
import {
  readComprehensionResult,
  readReadingResult,
  type ComprehensionResult,
  type ReadingResult,
} from './reading-results';

const root = '/api/reading';

/** The texts of a level. */
export const readingShelf = family(
  'readingShelf',
  reading((_, level: JlptLevel) => ({
    path: `${root}/passages`,
    query: { level: JlptLevel.wire[level] },
    read: readPassageSummaries,
  })),
  { auto: true },
);

export class ReadingRepository extends TextRepository<ReadingPassage, ReadingResult> {
  constructor(
    api: ApiClient,
    reads: StoredReads,
    private readonly outbox: Outbox,
  ) {
    super(api, reads, { root, query: {}, readText: readPassage, readVerdict: readReadingResult });
  }

  /** Asked for at the tap: while its page is drawn, the text is on its way. */
  expectPassage(id: string): void {
    void this.api.getCached(this.pathOf(id), ignoreData);
  }

  override async readCachedPassage(id: string): Promise<ReadingPassage | null> {
    const passage = await super.readCachedPassage(id);
    return passage && passage.paragraphs.length > 0 ? passage : null;
  }

  fetchPassageQuestions(
    id: string,
    isForced: boolean,
  ): Promise<Result<readonly ComprehensionQuestion[]>> {
    const get = isForced ? 'getFresh' : 'getCached';
    return this.api[get](`${this.pathOf(id)}/questions`, readQuestions);
  }

  submitComprehensionAnswers(
    id: string,
    answers: ReadonlyMap<string, number>,
    clientMutationId: string,
    hear: Hear<ComprehensionResult>,
  ): Promise<void> {
    const path = `${this.pathOf(id)}/comprehension`;
    const body = { answers: Object.fromEntries(answers) };
    const change = { clientMutationId, kind: 'reading.answers', path, body };
    return this.outbox.ask(change, readComprehensionResult, hear);
  }
}

export const readingRepositoryProvider = provider(
  'readingRepositoryProvider',
  (ref) =>
    new ReadingRepository(
      ref.watch(apiClientProvider),
      ref.watch(storedReads),
      ref.watch(outboxProvider),
    ),
  { auto: true },
);
