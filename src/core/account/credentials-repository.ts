import { ignoreData, type ApiClient } from '../network/client';
import type { Result } from '../network/failure';
import { mapOrEmpty, textOrNull } from '../records/json/values';
import { optional, text } from '../records/kinds';
import { record } from '../records/record';
import { provider } from '../state/provider';
import { apiClientProvider } from './api';
import { readTokenReply } from './auth-repository';

export class PasswordResetRequestReply extends record('PasswordResetRequestReply', {
  /** Only from a server in development, which has nobody to send mails for it. */
  resetUrl: optional(text),
}) {}

/** Signing in with a password, and what belongs to it. */
class CredentialsRepository {
  constructor(private readonly api: ApiClient) {}

  /** Gives the session token. */
  signInWithPassword(email: string, password: string): Promise<Result<string>> {
    return this.api.postJson('/auth/login', readTokenReply, { email, password });
  }

  requestPasswordReset(email: string): Promise<Result<PasswordResetRequestReply>> {
    return this.api.postJson('/auth/forgot-password', readResetReply, { email });
  }

  resetPassword(token: string, password: string): Promise<Result<null>> {
    return this.api.postJson('/auth/reset-password', ignoreData, { token, password });
  }

  verifyEmail(token: string): Promise<Result<null>> {
    return this.api.getFresh('/auth/email/verify', ignoreData, { token });
  }
}

const readResetReply = (data: unknown) =>
  new PasswordResetRequestReply({ resetUrl: textOrNull(mapOrEmpty(data).resetUrl) });

export const credentialsRepositoryProvider = provider(
  'credentialsRepositoryProvider',
  (ref) => new CredentialsRepository(ref.watch(apiClientProvider)),
  { auto: true },
);
