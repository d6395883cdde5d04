import type { ApiClient } from '../network/client';
import { ignoreData } from '../network/client';
import { decodeResponse } from '../network/envelope';
import { ApiFailure, type Result } from '../network/failure';
import type { JsonObject } from '../records/json/values';
import { provider } from '../state/provider';
import { readAccount, type Account } from './account';
import { apiClientProvider } from './api';

/** What an answer about the account means for the session. */
export type MeOutcome =
  | { readonly action: 'setUser'; readonly account: Account; readonly data: unknown }
  | { readonly action: 'logout' }
  | { readonly action: 'keep'; readonly failure: ApiFailure };

export class AuthRepository {
  constructor(readonly api: ApiClient) {}

  async fetchMe(): Promise<MeOutcome> {
    const response = await this.api.send('GET', '/auth/me');
    const answer = decodeResponse(response, (data) => ({
      data,
      account: data === null ? null : readAccount(data),
    }));
    if (answer.is === 'Ok') {
      const { account, data } = answer.value;
      if (account) return { action: 'setUser', account, data };
      const failure = ApiFailure.malformed({ detail: '/auth/me carried no account' });
      return { action: 'keep', failure };
    }
    if (response.status === 401) return { action: 'logout' };
    return { action: 'keep', failure: answer.failure };
  }

  patchAccountSettings(patch: JsonObject): Promise<Result<null>> {
    return this.api.patchJson('/api/user/settings', ignoreData, patch);
  }
}

export const authRepositoryProvider = provider(
  'authRepositoryProvider',
  (ref) => new AuthRepository(ref.watch(apiClientProvider)),
);
