import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { Hear, Outbox } from '../../../core/data/outbox/outbox';
import { outboxProvider } from '../../../core/data/sync/providers';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import { isoText, type Time } from '../../../core/records/time';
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
  readonly answeredAt: Time;
  /** How long the learner took; null where the clock was set meanwhile. */
  readonly responseMs: number | null;
}

class WordPracticeRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly outbox: Outbox,
  ) {}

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

  submitWordPractice(
    clientMutationId: string,
    sessionId: string,
    given: readonly WordPracticeAnswer[],
    hear: Hear<WordPracticeResult>,
  ): Promise<void> {
    const answers = given.map(({ answeredAt, responseMs, ...answer }) => ({
      ...answer,
      answeredAt: isoText(answeredAt),
      ...(responseMs !== null && { responseMs }),
    }));
    const [kind, path] = ['wordPractice.submit', '/api/word-practice/submit'];
    const change = { clientMutationId, kind, path, body: { sessionId, answers } };
    return this.outbox.ask(change, readWordPracticeResult, (reply) => {
      this.api.invalidateCachedPath('/api/conquest'); // it may have cleared a station
      hear(reply);
    });
  }
}

export const wordPracticeRepositoryProvider = provider(
  'wordPracticeRepositoryProvider',
  (ref) => new WordPracticeRepository(ref.watch(apiClientProvider), ref.watch(outboxProvider)),
  { auto: true },
);
