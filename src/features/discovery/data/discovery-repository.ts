import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import type { Time } from '../../../core/records/time';
import { DiscoveryDifficulty } from './difficulty';
import {
  readDiscoveryBatch,
  readDiscoveryVerdict,
  readSuggestions,
  type DiscoveryBatch,
  type DiscoverySuggestion,
  type DiscoveryVerdict,
} from './discovery-replies';

/** The server searches its whole dictionary, and what the learner has found of it. */
const terms = { weight: 3 };

export class DiscoveryRepository {
  constructor(private readonly api: ApiClient) {}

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
    return this.api.postJson('/api/discovery/discover', readDiscoveryBatch, body, terms);
  }

  /** The same answer, sent again, counts once. */
  answerChallenge(challengeId: string, senseId: number): Promise<Result<DiscoveryVerdict>> {
    const body = { challengeId, senseId };
    return this.api.postJson('/api/discovery/answer', readDiscoveryVerdict, body, terms);
  }
}

export const discoveryRepositoryProvider = provider(
  'discoveryRepository',
  (ref) => new DiscoveryRepository(ref.watch(apiClientProvider)),
  { auto: true },
);
