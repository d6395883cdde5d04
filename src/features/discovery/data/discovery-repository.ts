import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { Hear, Outbox } from '../../../core/data/outbox/outbox';
import { outboxProvider } from '../../../core/data/sync/providers';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import { ownPrefs } from '../../../core/platform/prefs';
import { UnseenAttempts } from '../../../core/practice/unseen-attempts';
import { mapOrEmpty, readJsonIntOrZero, type JsonObject } from '../../../core/records/json/values';
import type { Time } from '../../../core/records/time';
import { DiscoveryDifficulty } from './difficulty';
import {
  readDiscoveryBatch,
  readDiscoveryVerdict,
  readSuggestions,
  type DiscoveryBatch,
  type DiscoveryChallenge,
  type DiscoverySuggestion,
  type DiscoveryVerdict,
} from './discovery-replies';

/** The server searches its whole dictionary, and what the learner has found of it. */
const terms = { weight: 3 };

const answerPath = '/api/discovery/answer';

export class DiscoveryRepository {
  /** The questions for the last word, as the server sent them. */
  private asked: JsonObject = {};

  constructor(
    private readonly api: ApiClient,
    private readonly outbox: Outbox,
    private readonly unseen: UnseenAttempts,
  ) {}

  serverNow = (): Time => this.api.serverNow();

  fetchSuggestions(query: string): Promise<Result<readonly DiscoverySuggestion[]>> {
    return this.api.getCached('/api/discovery/suggest', readSuggestions, { q: query }, terms);
  }

  /** Without a level all of them are searched. */
  discoverWord(
    difficulty: DiscoveryDifficulty,
    input: string,
    level: JlptLevel | null,
  ): Promise<Result<DiscoveryBatch>> {
    const body = {
      input,
      level: level && JlptLevel.wire[level],
      difficulty: DiscoveryDifficulty.wire[difficulty],
    };
    const read = (data: unknown) => {
      this.asked = mapOrEmpty(data);
      return readDiscoveryBatch(data);
    };
    return this.api.postJson('/api/discovery/discover', read, body, terms);
  }

  /** The same answer, sent again, counts once. */
  answerChallenge(
    challengeId: string,
    senseId: number,
    hear: Hear<DiscoveryVerdict>,
  ): Promise<void> {
    const attempt = this.unseen.begin(answerPath, { challengeId, senseId }, this.asked);
    return this.outbox.ask({ ...attempt, kind: 'discovery.answer' }, readDiscoveryVerdict, hear);
  }

  /** The last answer, with its question, if nobody has seen its verdict. */
  findUnseenAnswer(): {
    readonly challenge: DiscoveryChallenge;
    readonly senseId: number;
  } | null {
    const { challengeId, senseId } = this.unseen.find(answerPath)?.body ?? {};
    this.asked = this.unseen.findAsked(answerPath) ?? {};
    const { challenges } = readDiscoveryBatch(this.asked);
    const challenge = challenges.find((one) => one.challengeId === challengeId);
    return challenge ? { challenge, senseId: readJsonIntOrZero(senseId) } : null;
  }

  /** The learner has been told how it went. */
  forgetAnswer({ challengeId }: DiscoveryChallenge): void {
    if (this.unseen.find(answerPath)?.body.challengeId === challengeId) {
      this.unseen.forget(answerPath);
    }
  }
}

export const discoveryRepositoryProvider = provider(
  'discoveryRepository',
  (ref) =>
    new DiscoveryRepository(
      ref.watch(apiClientProvider),
      ref.watch(outboxProvider),
      new UnseenAttempts(ref.watch(ownPrefs)),
    ),
);
