/*
 * Swaps the bearer token in a request's header for a fresh one before the request goes on, once
 * the token's claims say it is due. It reads the header, so that has to be set before this runs.
 * Requests that meet a running renewal wait for the same promise, and a refusal pauses new
 * attempts. Where no new token comes back, the request keeps its old one.
 */
import { logger } from '../platform/log';
import { jsonObjectOrNull, stringOrNull } from '../records/json/values';
import type { Time } from '../records/time';
import {
  newRequest,
  TransportError,
  type HttpEngine,
  type HttpRequest,
  type Interceptor,
  type RequestFlags,
} from './engine';
import { bearer } from './header-interceptors';
import { readTokenClaims, tokenNeedsRenewal } from './token-claims';
import type { TokenStore } from './token-store';

const log = logger('velunkora.network');

/** Renews a token in good time, once for all requests that wait for it. */
export class TokenRefreshInterceptor implements Interceptor {
  private running: Promise<string | null> | null = null;
  private refusedAt: Time | null = null;

  constructor(
    private readonly engine: HttpEngine,
    private readonly tokens: TokenStore,
    private readonly serverNow: () => Time,
  ) {}

  async before(request: HttpRequest): Promise<void> {
    const token = bearerTokenOf(request);
    if (!token || !this.mayRefreshToken(request)) return;
    if (!tokenNeedsRenewal(readTokenClaims(token), this.serverNow())) return;
    const renewed = await this.refreshTokenOnce(token, request.flags);
    if (renewed) request.headers.set('Authorization', bearer + renewed);
  }

  /** After a refusal the old token may still do, but asking again at once will not help. */
  private mayRefreshToken({ flags }: HttpRequest): boolean {
    // Refused at 100,000 ms, it stays quiet up to 129,999 and may ask again at 130,000.
    const isPausing = this.refusedAt !== null && this.serverNow() - this.refusedAt < 30_000;
    return !flags.anonymous && !flags.noRefresh && !isPausing;
  }

  private refreshTokenOnce(token: string, flags: RequestFlags): Promise<string | null> {
    // Nothing is awaited between the check and the assignment, so two requests cannot both start a
    // renewal; clearing it at the end lets a later one try again.
    this.running ??= this.renewSessionToken(token, flags).finally(() => (this.running = null));
    return this.running;
  }

  private async renewSessionToken(
    old: string,
    { isWanted = () => true }: RequestFlags,
  ): Promise<string | null> {
    // Without noRefresh, a renewal that passed through before() would wait for the very promise it
    // has to settle.
    const flags = { noRefresh: true, background: true, isWanted };
    try {
      const reply = await this.engine.send(newRequest('POST', '/auth/refresh', { flags }));
      const token = readRefreshedToken(reply.body);
      if (!token) {
        // Other failures, such as a 500, set no pause.
        if ([401, 403].includes(reply.status)) this.refusedAt = this.serverNow();
        return null;
      }
      this.refusedAt = null;
      // False means the store no longer holds the old token; the new one is then dropped.
      return (await this.tokens.replace(old, token)) ? token : null;
    } catch (error) {
      if (!(error instanceof TransportError)) throw error;
      log.fine(`token renewal did not complete: ${error.kind}`);
      return null;
    }
  }
}

function bearerTokenOf({ headers }: HttpRequest): string | null {
  const authorization = headers.get('Authorization') ?? '';
  return authorization.startsWith(bearer) ? authorization.slice(bearer.length).trim() : null;
}

function readRefreshedToken(body: unknown): string | null {
  const envelope = jsonObjectOrNull(body);
  return envelope?.ok === true ? stringOrNull(jsonObjectOrNull(envelope.data)?.token) : null;
}
