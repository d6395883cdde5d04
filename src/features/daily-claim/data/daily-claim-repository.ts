/*
 * Reads the day, opens its pack and sends the answers to its cards. Reading and opening go
 * straight to the API client and resolve to a Result, both through the same reader, so either
 * reply replaces the whole DailyClaimToday. An answer goes through the outbox instead, and its
 * outcome comes to the `hear` callback rather than in the returned promise.
 */
import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { Hear, Outbox } from '../../../core/data/outbox/outbox';
import { outboxProvider } from '../../../core/data/sync/providers';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import type { Time } from '../../../core/records/time';
import {
  dailyClaimTodayReader,
  readClaimAnswerResult,
  type ClaimAnswerResult,
  type DailyClaimToday,
} from './daily-claim-replies';

const answerPath = '/api/daily-claim/answer';

/** The server alone decides what a day brings, and what an answer earns. */
class DailyClaimRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly outbox: Outbox,
  ) {}

  /**
   * An arrow property keeps its `this`, so it can be handed on as a bare function.
   */
  serverNow = (): Time => this.api.serverNow();

  fetchToday(): Promise<Result<DailyClaimToday>> {
    return this.api.getFresh('/api/daily-claim/today', dailyClaimTodayReader(this.serverNow()));
  }

  openPack(clientMutationId: string): Promise<Result<DailyClaimToday>> {
    // The reader is made before the request leaves, so it holds the server time of asking, not of
    // the reply.
    const read = dailyClaimTodayReader(this.serverNow());
    return this.api.postJson('/api/daily-claim/open', read, { clientMutationId });
  }

  /** Under the same id an answer counts once. */
  submitAnswer(
    cardId: number,
    selectedSenseId: number,
    clientMutationId: string,
    hear: Hear<ClaimAnswerResult>,
  ): Promise<void> {
    const body = { cardId, selectedSenseId };
    // The id stands beside the body, not in it as it does when a pack is opened.
    const change = { clientMutationId, kind: 'dailyClaim.answer', path: answerPath, body };
    return this.outbox.ask(change, readClaimAnswerResult, hear);
  }
}

export const dailyClaimRepositoryProvider = provider(
  'dailyClaimRepository',
  (ref) => new DailyClaimRepository(ref.watch(apiClientProvider), ref.watch(outboxProvider)),
  { auto: true },
);
