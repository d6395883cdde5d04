import { apiClientProvider } from '../../../core/account/api';
import { family, provider } from '../../../core/account/provider';
import type { Hear, Outbox } from '../../../core/data/outbox/outbox';
import { unseenAttempts, type UnseenAttempts } from '../../../core/data/outbox/unseen-attempts';
import { reading } from '../../../core/data/reading';
import { storedReads, type StoredReads } from '../../../core/data/stored-read';
import { outboxProvider } from '../../../core/data/sync/providers';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { ignoreData, type ApiClient } from '../../../core/network/client';
import type { ApiFailure, Result } from '../../../core/network/failure';
import { TextRepository } from '../../../core/practice/text/text-repository';
import { deepEquals } from '../../../core/records/equality';
import { intOrZero, mapOrEmpty } from '../../../core/records/json/values';
import { newUuid } from '../../../core/records/uuid';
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

class ReadingRepository extends TextRepository<ReadingPassage, ReadingResult> {
  /** The questions of each text, as the server sent them. */
  private readonly asked = new Map<string, unknown>();

  constructor(
    api: ApiClient,
    reads: StoredReads,
    private readonly outbox: Outbox,
    private readonly unseen: UnseenAttempts,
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
    return this.api[get](`${this.pathOf(id)}/questions`, (data) => {
      this.asked.set(id, data);
      return readQuestions(data);
    });
  }

  /** Until their result has been seen, the same answers are the same attempt, which counts once. */
  submitComprehensionAnswers(
    id: string,
    answers: ReadonlyMap<string, number>,
    hear: Hear<ComprehensionResult>,
  ): Promise<void> {
    const path = this.answersAt(id);
    const body = { answers: Object.fromEntries(answers) };
    const unseen = this.unseen.find(path);
    const isAgain = unseen !== null && deepEquals(unseen.body, body);
    const attempt = isAgain ? unseen : { clientMutationId: newUuid(), path, body };
    if (!isAgain) this.unseen.keep(attempt, { questions: this.asked.get(id) });
    return this.outbox.ask({ ...attempt, kind: 'reading.answers' }, readComprehensionResult, hear);
  }

  /** What was asked and answered in an attempt whose result nobody has seen. */
  findUnseenAnswers(id: string) {
    const path = this.answersAt(id);
    const [unseen, asked] = [this.unseen.find(path), this.unseen.findAsked(path)];
    if (!unseen || !asked) return null;
    this.asked.set(id, asked.questions);
    const answers = Object.entries(mapOrEmpty(unseen.body.answers));
    return {
      questions: readQuestions(asked.questions),
      answers: new Map(answers.map(([question, choice]) => [question, intOrZero(choice)])),
    };
  }

  /** Why such an attempt was refused for good. */
  takeRefusal(id: string): Promise<ApiFailure | null> {
    return this.unseen.takeRefusal(this.answersAt(id));
  }

  /** The learner has been told how it went. */
  forgetAnswers(id: string): void {
    this.unseen.forget(this.answersAt(id));
  }

  private answersAt(id: string): string {
    return `${this.pathOf(id)}/comprehension`;
  }
}

export const readingRepositoryProvider = provider(
  'readingRepositoryProvider',
  (ref) =>
    new ReadingRepository(
      ref.watch(apiClientProvider),
      ref.watch(storedReads),
      ref.watch(outboxProvider),
      ref.watch(unseenAttempts),
    ),
);
