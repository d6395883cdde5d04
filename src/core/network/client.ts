import type { UiLocale } from '../models/account';
import type { Clock } from '../platform/clock';
import type { Duration, Time } from '../records/time';
import { ClockSkew } from './clock-skew';
import { endsSession } from './consequences';
import {
  HttpEngine,
  newRequest,
  TransportError,
  type Fetch,
  type Interceptor,
  type JsonBody,
  type Query,
  type RequestFlags,
} from './engine';
import { decodeResponse, type DataReader, type RawResponse } from './envelope';
import type { Result } from './failure';
import { failureForTransportError } from './failure-for';
import {
  addClientHeaders,
  addLocaleHeaders,
  attachBearerToken,
  type BuildIdentity,
} from './header-interceptors';
import { logging } from './logging-interceptor';
import { PacingState } from './pacing';
import { buildQueryPath, RequestCache } from './request-cache';
import { ThrottleInterceptor } from './throttle-interceptor';
import { TokenRefreshInterceptor } from './token-refresh-interceptor';
import { InMemoryTokenStore, type TokenStore } from './token-store';
import { Wording } from './wording';

export interface ApiClientSettings {
  readonly baseUrl: string;
  readonly clock: Clock;
  readonly fetch: Fetch;
  readonly tokens?: TokenStore;
  readonly identity: () => BuildIdentity;
  readonly locale: () => UiLocale;
  /** Whether the device has a connection, wherever that may lead. */
  readonly isOnline?: () => boolean;
  /** Told after each exchange whether it has reached the server. */
  readonly onExchange?: (isReached: boolean) => void;
  /** Logs every exchange. */
  readonly isVerbose?: boolean;
}

export interface ReadTerms {
  /** As of any request. */
  readonly weight?: number | undefined;
  /** How long the answer is good, else a minute. The dictionary and the path of lessons: five. */
  readonly cacheFor?: Duration | undefined;
}

/** The one way to the server. Every operation ends in a `Result`; none throws for what the server does. */
export class ApiClient {
  readonly skew = new ClockSkew();
  /** Told when an answer says that the account cannot be used any more. */
  onAccountFailure = (): void => {};
  private readonly engine: HttpEngine;
  private readonly pacing = new PacingState();
  private readonly cache: RequestCache;
  private readonly wording = new Wording();
  private readonly clock: Clock;
  private readonly isOnline: () => boolean;
  /** Raised whenever somebody signs in or out. */
  private generation = 0;

  constructor(settings: ApiClientSettings) {
    const { clock, fetch, tokens = new InMemoryTokenStore(), isOnline = () => true } = settings;
    const engine = new HttpEngine(settings.baseUrl, clock, fetch);
    engine.interceptors = [
      addClientHeaders(settings.identity),
      addLocaleHeaders(settings.locale),
      attachBearerToken(tokens),
      new TokenRefreshInterceptor(engine, tokens, () => this.serverNow()),
      new ThrottleInterceptor(engine, clock, this.pacing, this.skew),
      ...(settings.onExchange ? [reachInterceptor(settings.onExchange)] : []),
      ...(settings.isVerbose ? [logging(engine, clock)] : []),
    ];
    this.engine = engine;
    this.clock = clock;
    this.isOnline = isOnline;
    this.cache = new RequestCache(() => clock.now());
  }

  /** Now, by the server's clock. */
  serverNow(): Time {
    const now = this.clock.now();
    this.skew.keepUp(now);
    return this.serverTimeOf(now);
  }

  /** What the server's clock showed when the device's own showed this. */
  serverTimeOf(time: Time): Time {
    return time + this.skew.offset;
  }

  /** Answers from memory where it can, and then brings that up to date behind the scenes. */
  async getCached<T>(
    path: string,
    read: DataReader<T>,
    query?: Query,
    { cacheFor, weight = 1 }: ReadTerms = {},
  ): Promise<Result<T>> {
    const key = buildQueryPath(path, query);
    const fetch = (background: boolean) => () =>
      this.sendRequest('GET', path, { query, flags: { weight, background } });
    const found = this.cache.find(key, cacheFor);
    if (found && !found.isFresh) void this.cache.fetchOnce(key, fetch(true));
    return this.decode(found?.reply ?? (await this.cache.fetchOnce(key, fetch(false))), read);
  }

  /** Always asks the server. */
  getFresh<T>(
    path: string,
    read: DataReader<T>,
    query?: Query,
    terms?: ReadTerms,
  ): Promise<Result<T>> {
    this.cache.invalidateCachedPath(path, false);
    return this.getCached(path, read, query, terms);
  }

  /** Drops what was read below a path, for a change that was sent to another one. */
  invalidateCachedPath(path: string): void {
    this.cache.invalidateCachedPath(path, true);
  }

  /** Past the memory: for lists with pages, which change under way. */
  async getWithMeta<T>(
    path: string,
    read: DataReader<T>,
    query?: Query,
    flags: RequestFlags = {},
  ): Promise<Result<T>> {
    return this.decode(await this.sendRequest('GET', path, { query, flags }), read);
  }

  postJson<T>(
    path: string,
    read: DataReader<T>,
    body?: JsonBody,
    flags?: RequestFlags,
  ): Promise<Result<T>> {
    return this.sendMutation('POST', path, read, body, flags);
  }

  patchJson<T>(path: string, read: DataReader<T>, body: JsonBody): Promise<Result<T>> {
    return this.sendMutation('PATCH', path, read, body);
  }

  putJson<T>(path: string, read: DataReader<T>, body: JsonBody): Promise<Result<T>> {
    return this.sendMutation('PUT', path, read, body);
  }

  deleteJson<T>(path: string, read: DataReader<T>, body?: JsonBody): Promise<Result<T>> {
    return this.sendMutation('DELETE', path, read, body);
  }

  async sendMutation<T>(
    method: string,
    path: string,
    read: DataReader<T>,
    body: JsonBody | null = null,
    flags: RequestFlags = {},
  ): Promise<Result<T>> {
    return this.decode(await this.sendChange(method, path, body, flags), read);
  }

  /** Also after a failure the server may have changed something: what was read before is dropped. */
  async sendChange(
    method: string,
    path: string,
    body: JsonBody | null,
    flags: RequestFlags,
  ): Promise<RawResponse> {
    const own = this.whileTheyStay(flags); // also when it is sent a second time
    const response = await this.wording.send({ method, path, body }, (told) =>
      this.sendRequest(method, path, { body: told, flags: own }),
    );
    this.invalidateCachedPath(path);
    return response;
  }

  /** One exchange, not decoded yet. */
  async sendRequest(
    method: string,
    path: string,
    parts: { query?: Query | undefined; body?: JsonBody | null; flags?: RequestFlags } = {},
  ): Promise<RawResponse> {
    const flags = this.whileTheyStay(parts.flags);
    try {
      const { status, body } = await this.engine.send(
        newRequest(method, path, { ...parts, flags }),
      );
      return { status, body, failure: null };
    } catch (error) {
      if (!(error instanceof TransportError)) throw error;
      const failure = failureForTransportError(error, this.isOnline());
      return { status: null, body: null, failure };
    }
  }

  /** The only way in which a reply becomes a result; an account that has ended is noticed here. */
  decode<T>(response: RawResponse, read: DataReader<T>): Result<T> {
    const answer = decodeResponse(response, read);
    if (answer.is === 'Err' && endsSession(answer.failure)) this.onAccountFailure();
    return answer;
  }

  /** Forgets everything that belongs to an account. */
  resetApiClient(): void {
    this.generation++;
    this.cache.clearRequestCache();
    this.pacing.resetPacing();
  }

  /** What still waits to leave when its learner does is dropped. */
  private whileTheyStay(flags?: RequestFlags): RequestFlags {
    const { generation } = this;
    const isWanted = () => generation === this.generation && flags?.isWanted?.() !== false;
    return { ...flags, isWanted };
  }
}

const reachInterceptor = (told: (isReached: boolean) => void): Interceptor => ({
  after(reply) {
    told(true);
    return reply;
  },
  failed({ kind }, { flags }) {
    if (kind !== 'cancelled' && !flags.isProbed) told(false);
  },
});

/** For replies whose data says nothing more than that it went well. */
export const ignoreData: DataReader<null> = () => null;
