import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import type { Time } from '../../../core/records/time';
import type { StationRequest } from '../station-request';
import { WordPracticeMode } from './practice-question';
import {
  readWordCheckResult,
  readWordPracticeResult,
  readWordPracticeSession,
  readWordPracticeSources,
  WordPracticeSource,
  type WordCheckResult,
  type WordPracticeResult,
  type WordPracticeSession,
  type WordPracticeSources,
} from './practice-replies';

export interface WordPracticeRequest {
  readonly source: WordPracticeSource;
  readonly mode: WordPracticeMode;
  readonly count: number;
  readonly levels?: readonly JlptLevel[];
  readonly ride?: StationRequest;
}

/** The place of a choice, or what was typed. */
export type GivenWord = number | string;

export interface WordPracticeAnswer {
  readonly questionId: string;
  readonly answer: GivenWord;
  /** How long the learner took; null where the clock was set meanwhile. */
  readonly responseMs: number | null;
}

export const submitPath = '/api/word-practice/submit';

export const submission = (sessionId: string, answers: readonly WordPracticeAnswer[]) => ({
  sessionId,
  answers: answers.map(({ responseMs, ...answer }) =>
    responseMs === null ? answer : { ...answer, responseMs },
  ),
});

export class WordPracticeRepository {
  constructor(private readonly api: ApiClient) {}

  serverNow = (): Time => this.api.serverNow();

  fetchWordPracticeSources(): Promise<Result<WordPracticeSources>> {
    return this.api.getFresh('/api/word-practice/sources', readWordPracticeSources);
  }

  startWordPracticeSession(request: WordPracticeRequest): Promise<Result<WordPracticeSession>> {
    const { source, mode, count, levels = [], ride } = request;
    return this.api.postJson('/api/word-practice/session', readWordPracticeSession, {
      source: WordPracticeSource.wire[source],
      mode: WordPracticeMode.wire[mode],
      count,
      ...(levels.length > 0 && { levels: levels.map((level) => JlptLevel.wire[level]) }),
      ...(ride && { conquest: { level: JlptLevel.wire[ride.level], stationId: ride.station } }),
    });
  }

  checkWordAnswer(
    sessionId: string,
    questionId: string,
    answer: GivenWord,
  ): Promise<Result<WordCheckResult>> {
    const body = { sessionId, questionId, answer };
    return this.api.postJson('/api/word-practice/check', readWordCheckResult, body);
  }

  /** The same key is counted once. What was conquered with the answers is read anew. */
  async submitWordPractice(
    sessionId: string,
    clientMutationId: string,
    answers: readonly WordPracticeAnswer[],
  ): Promise<Result<WordPracticeResult>> {
    const body = { clientMutationId, ...submission(sessionId, answers) };
    const reply = await this.api.postJson(submitPath, readWordPracticeResult, body);
    this.api.invalidateCachedPath('/api/conquest');
    return reply;
  }
}

export const wordPracticeRepositoryProvider = provider(
  'wordPracticeRepositoryProvider',
  (ref) => new WordPracticeRepository(ref.watch(apiClientProvider)),
  { auto: true },
);
