import { accountDeleted } from '../models/account';
import type { ApiClient } from '../network/client';
import { decodeResponse } from '../network/envelope';
import { ApiFailure, type Result } from '../network/failure';
import { fieldsReader } from '../records/json/readers';
import { requireData } from '../records/json/required';
import { isTrue, jsonObjectOrNull, mapOrEmpty, stringOrNull } from '../records/json/values';
import { flag } from '../records/kinds';
import { record } from '../records/record';
import { provider } from '../state/provider';
import { readAccount, type Account } from './account';
import { apiClientProvider } from './api';
import type { AuthProviderId } from './auth-callback';

/** What an answer about the account means for the session. */
export type MeOutcome =
  | { readonly action: 'setUser'; readonly account: Account; readonly data: unknown }
  | { readonly action: 'logout'; readonly isDeleted: boolean }
  | { readonly action: 'keep'; readonly failure: ApiFailure };

/** Which outside providers the server can sign in with. */
export class SignInProviders extends record('SignInProviders', {
  google: flag,
  discord: flag,
  github: flag,
}) {}

export const defaultSignInProviders = new SignInProviders({
  google: true,
  discord: false,
  github: false,
} satisfies Record<AuthProviderId, boolean>);

class AuthRepository {
  constructor(readonly api: ApiClient) {}

  async fetchMe(): Promise<MeOutcome> {
    const response = await this.api.sendRequest('GET', '/auth/me');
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
    if (response.status === 401) {
      return { action: 'logout', isDeleted: mapOrEmpty(response.body).code === accountDeleted };
    }
    return { action: 'keep', failure: answer.failure };
  }

  getSignInProviders(): Promise<Result<SignInProviders>> {
    return this.api.getCached('/auth/providers', readSignInProviders);
  }

  /** Gives the session token for the code of a finished provider sign-in. */
  postMobileExchange(code: string): Promise<Result<string>> {
    return this.api.postJson('/auth/mobile/exchange', readTokenReply, { code });
  }
}

/** The answer to every way of signing in. */
export interface TokenReply {
  readonly token: string | null;
}

const tokenFields = fieldsReader<TokenReply>({ token: stringOrNull });

export function readTokenReply(data: unknown): string {
  const { token } = tokenFields(requireData(data));
  if (!token) throw new Error('The response carried no token.');
  return token;
}

function readSignInProviders(data: unknown): SignInProviders {
  const json = jsonObjectOrNull(data);
  if (!json) return defaultSignInProviders;
  return new SignInProviders({
    google: isTrue(json.google),
    discord: isTrue(json.discord),
    github: isTrue(json.github),
  });
}

export const authRepositoryProvider = provider(
  'authRepositoryProvider',
  (ref) => new AuthRepository(ref.watch(apiClientProvider)),
);
