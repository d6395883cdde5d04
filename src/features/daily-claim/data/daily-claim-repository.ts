import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import type { Time } from '../../../core/records/time';
import {
  dailyClaimTodayReader,
  readClaimAnswerResult,
  type ClaimAnswerResult,
  type DailyClaimToday,
} from './daily-claim-replies';

/** The server alone decides what a day brings, and what an answer earns. */
export class DailyClaimRepository {
  constructor(private readonly api: ApiClient) {}

  serverNow = (): Time => this.api.serverNow();

  fetchToday(): Promise<Result<DailyClaimToday>> {
    return this.api.getFresh('/api/daily-claim/today', dailyClaimTodayReader(this.serverNow()));
  }

  openPack(clientMutationId: string): Promise<Result<DailyClaimToday>> {
    const read = dailyClaimTodayReader(this.serverNow());
    return this.api.postJson('/api/daily-claim/open', read, { clientMutationId });
  }

  /** Sent again under the same id, an answer counts once and gets the same reply. */
  submitAnswer(
    cardId: number,
    selectedSenseId: number,
    clientMutationId: string,
  ): Promise<Result<ClaimAnswerResult>> {
    const body = { cardId, selectedSenseId, clientMutationId };
    return this.api.postJson('/api/daily-claim/answer', readClaimAnswerResult, body);
  }
}

export const dailyClaimRepositoryProvider = provider(
  'dailyClaimRepository',
  (ref) => new DailyClaimRepository(ref.watch(apiClientProvider)),
  { auto: true },
);
