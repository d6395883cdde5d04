import { logger } from '../platform/log';
import { jsonObjectOrNull, readJsonDouble, stringOrNull } from '../records/json/values';
import type { Time } from '../records/time';
import { newRequest, TransportError, type Hook, type HttpEngine, type HttpRequest } from './engine';
import type { TokenStore } from './token-store';

const log = logger('velunkora.network');
const bearer = 'Bearer ';

export const bearerToken = (tokens: TokenStore): Hook => ({
  async before({ flags, headers }) {
    if (flags.anonymous) return headers.delete('Authorization');
    const token = await tokens.read();
    if (token) headers.set('Authorization', bearer + token);
  },
});

/** Renews a token in good time, once for all requests that wait for it. */
export class TokenRenewal implements Hook {
  private running: Promise<string | null> | null = null;
  private refusedAt: Time | null = null;

  constructor(
    private readonly engine: HttpEngine,
    private readonly tokens: TokenStore,
    private readonly now: () => Time,
  ) {}

  async before(request: HttpRequest): Promise<void> {
    const token = tokenOf(request);
    if (!token || !this.mayRenew(request) || !needsRenewal(token, this.now())) return;
    this.running ??= this.renew(token).finally(() => (this.running = null));
    const renewed = await this.running;
    if (renewed) request.headers.set('Authorization', bearer + renewed);
  }

  /** After a refusal the old token may still do, but asking again at once will not help. */
  private mayRenew({ flags }: HttpRequest): boolean {
    const isPausing = this.refusedAt !== null && this.now() - this.refusedAt < 30_000;
    return !flags.anonymous && !flags.noRefresh && !isPausing;
  }

  private async renew(old: string): Promise<string | null> {
    const flags = { noRefresh: true, background: true };
    try {
      const reply = await this.engine.send(newRequest('POST', '/auth/refresh', { flags }));
      const token = refreshedToken(reply.body);
      if (!token && [401, 403].includes(reply.status)) this.refusedAt = this.now();
      if (!token) return null;
      this.refusedAt = null;
      // Signed out meanwhile, or in as somebody else: this token has no place any more.
      if ((await this.tokens.read()) !== old) return null;
      await this.tokens.write(token);
      return token;
    } catch (error) {
      if (!(error instanceof TransportError)) throw error;
      log.fine(`token renewal did not complete: ${error.category}`);
      return null;
    }
  }
}

function tokenOf({ headers }: HttpRequest): string | null {
  const authorization = headers.get('Authorization') ?? '';
  return authorization.startsWith(bearer) ? authorization.slice(bearer.length).trim() : null;
}

function refreshedToken(body: unknown): string | null {
  const envelope = jsonObjectOrNull(body);
  return envelope?.ok === true ? stringOrNull(jsonObjectOrNull(envelope.data)?.token) : null;
}

/** From half of its life on; in the last day where it does not say when it began. */
export function needsRenewal(token: string, now: Time): boolean {
  const { iat, exp } = readTokenClaims(token);
  if (exp === null) return true;
  if (iat !== null && exp > iat) return now >= iat + (exp - iat) / 2;
  return exp - now <= 24 * 3_600_000;
}

/** When a token began and when it ends, as far as it says so. */
export function readTokenClaims(token: string): {
  readonly iat: Time | null;
  readonly exp: Time | null;
} {
  try {
    const part = (token.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/');
    const claims = jsonObjectOrNull(JSON.parse(atob(part))) ?? {};
    return { iat: timeOfSeconds(claims.iat), exp: timeOfSeconds(claims.exp) };
  } catch {
    return { iat: null, exp: null };
  }
}

function timeOfSeconds(value: unknown): Time | null {
  const seconds = readJsonDouble(value);
  return seconds === null ? null : Math.round(seconds * 1000);
}
