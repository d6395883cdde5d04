import { authCallbackPath } from '../platform/auth-portal';
import { enumeration } from '../records/enumeration';
import { urlOrNull } from '../records/json/values';
import { optional, text, unlabelled, type OneOf } from '../records/kinds';
import { record } from '../records/record';

export const AuthProviderId = enumeration('AuthProviderId', ['google', 'discord', 'github']);
export type AuthProviderId = OneOf<typeof AuthProviderId>;

class AuthCallbackNone extends record('AuthCallbackNone', {}) {}

/** The provider or the learner said no. */
class AuthCallbackRefused extends record('AuthCallbackRefused', {
  reason: unlabelled(optional(text)),
}) {}

class AuthCallbackCode extends record('AuthCallbackCode', { code: text }) {
  toString() {
    return 'AuthCallbackCode(<redacted>)';
  }
}

/** What a link that reaches the application says about a sign-in. */
export type AuthCallback = AuthCallbackNone | AuthCallbackRefused | AuthCallbackCode;

export function parseAuthCallback(link: string): AuthCallback {
  const url = urlOrNull(link);
  if (url?.pathname !== authCallbackPath) return new AuthCallbackNone();
  const reason = url.searchParams.get('error');
  if (reason) return new AuthCallbackRefused({ reason });
  const code = url.searchParams.get('code');
  return code ? new AuthCallbackCode({ code }) : new AuthCallbackRefused();
}

/** The server's page where an outside provider asks the learner. */
export function signInUrlFor(apiBase: string, provider: AuthProviderId): string {
  const url = new URL(apiBase);
  url.pathname = `${url.pathname.replace(/\/$/, '')}/auth/${provider}`;
  url.search = 'client=android';
  return url.href;
}
