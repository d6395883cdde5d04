import { apiClientProvider } from '../../../core/account/api';
import { family, provider } from '../../../core/account/provider';
import type { Hear, Outbox } from '../../../core/data/outbox/outbox';
import { reading } from '../../../core/data/reading';
import {
  storedReads,
  type ServerDocument,
  type Sourced,
  type StoredReads,
} from '../../../core/data/stored-read';
import { outboxProvider } from '../../../core/data/sync/providers';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { ignoreData, type ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import type { Duration, Time } from '../../../core/records/time';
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

const passagesPath = '/api/reading/passages';
const passagePath = (id: string): string => `${passagesPath}/${encodeURIComponent(id)}`;

/** So long a text can be read without a connection. */
const twoWeeks: Duration = 14 * 86_400_000;

const passageDocument = (id: string): ServerDocument<ReadingPassage> => ({
  path: passagePath(id),
  read: readPassage,
  isShared: true,
  keepFor: twoWeeks,
});

/** The texts of a level. */
export const readingShelf = family(
  'readingShelf',
  reading((_, level: JlptLevel) => ({
    path: passagesPath,
    query: { level: JlptLevel.wire[level] },
    read: (data) => readPassageSummaries(data, '', {}),
  })),
  { auto: true },
);

export class ReadingRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly reads: StoredReads,
    private readonly outbox: Outbox,
  ) {}

  serverNow(): Time {
    return this.api.serverNow();
  }

  /** Asked for at the tap: while its page is drawn, the text is on its way. */
  expectPassage(id: string): void {
    void this.api.getCached(passagePath(id), ignoreData);
  }

  /** Only the server's. */
  fetchPassage(id: string, isForced: boolean): Promise<Result<Sourced<ReadingPassage>>> {
    return this.reads.ask(passageDocument(id), isForced);
  }

  /** What this device has kept of it. */
  async readCachedPassage(id: string): Promise<ReadingPassage | null> {
    const copy = await this.reads.readCopy(passageDocument(id));
    return copy && copy.value.paragraphs.length > 0 ? copy.value : null;
  }

  fetchPassageQuestions(
    id: string,
    isForced: boolean,
  ): Promise<Result<readonly ComprehensionQuestion[]>> {
    const get = isForced ? 'getFresh' : 'getCached';
    return this.api[get](`${passagePath(id)}/questions`, readQuestions);
  }

  async checkReading(
    passageId: string,
    userInput: string,
    clientMutationId: string,
  ): Promise<Result<ReadingResult>> {
    const body = { passageId, userInput, clientMutationId };
    const answer = await this.api.postJson('/api/reading/check', readReadingResult, body);
    this.api.invalidateCachedPath(passagesPath); // the shelf tells the best score
    return answer;
  }

  submitComprehensionAnswers(
    id: string,
    answers: ReadonlyMap<string, number>,
    clientMutationId: string,
    hear: Hear<ComprehensionResult>,
  ): Promise<void> {
    const path = `${passagePath(id)}/comprehension`;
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
