import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { Hear, Outbox } from '../../../core/data/outbox/outbox';
import { outboxProvider } from '../../../core/data/sync/providers';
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

class DiscoveryRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly outbox: Outbox,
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
    return this.api.postJson('/api/discovery/discover', readDiscoveryBatch, body, terms);
  }

  /** The same answer, sent again, counts once. */
  answerChallenge(
    challengeId: string,
    senseId: number,
    hear: Hear<DiscoveryVerdict>,
  ): Promise<void> {
    const body = { challengeId, senseId };
    const change = { kind: 'discovery.answer', path: '/api/discovery/answer', body };
    return this.outbox.ask(change, readDiscoveryVerdict, hear);
  }
}

export const discoveryRepositoryProvider = provider(
  'discoveryRepository',
  (ref) => new DiscoveryRepository(ref.watch(apiClientProvider), ref.watch(outboxProvider)),
  { auto: true },
);
