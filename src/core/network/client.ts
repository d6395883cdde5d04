import type { UiLocale } from '../models/account';
import type { Clock } from '../platform/clock';
import type { JsonObject } from '../records/json/values';
import type { Time } from '../records/time';
import { ClockSkew } from './clock-skew';
import {
  HttpEngine,
  newRequest,
  TransportError,
  type Fetch,
  type JsonBody,
  type Query,
  type RequestFlags,
} from './engine';
import { decodeResponse, readEnvelopeExtras, type DataReader, type RawResponse } from './envelope';
import { ApiFailure, type Result } from './failure';
import { clientHeaders, localeHeaders } from './identity-hooks';
import { logging } from './logging-hook';
import { Pacing } from './pacing';
import { buildQueryPath, RequestCache } from './request-cache';
import { Throttle } from './throttle-hook';
import { bearerToken, TokenRenewal } from './token-hooks';
import { InMemoryTokenStore, type TokenStore } from './token-store';

export interface ApiClientSettings {
  readonly baseUrl: string;
  readonly clock: Clock;
  readonly fetch: Fetch;
  readonly tokens?: TokenStore;
  readonly identity: () => { readonly platform: string; readonly buildNumber: number };
  readonly locale: () => UiLocale;
  /** Logs every exchange. */
  readonly isVerbose?: boolean;
}

/** The one way to the server. Every operation ends in a `Result`; none throws for what the server does. */
export class ApiClient {
  readonly skew = new ClockSkew();
  private readonly engine: HttpEngine;
  private readonly pacing = new Pacing();
  private readonly cache: RequestCache;
  private readonly clock: Clock;

  constructor(settings: ApiClientSettings) {
    const { clock, fetch, tokens = new InMemoryTokenStore() } = settings;
    const engine = new HttpEngine(settings.baseUrl, clock, fetch);
    engine.hooks = [
      clientHeaders(settings.identity),
      localeHeaders(settings.locale),
      bearerToken(tokens),
      new TokenRenewal(engine, tokens, () => this.serverNow()),
      new Throttle(engine, clock, this.pacing, this.skew),
      ...(settings.isVerbose ? [logging(engine, clock)] : []),
    ];
    this.engine = engine;
    this.clock = clock;
    this.cache = new RequestCache(() => clock.now());
  }

  /** Now, by the server's clock. */
  serverNow(): Time {
    return this.clock.now() + this.skew.offset;
  }

  /** Answers from memory where it can, and then brings that up to date behind the scenes. */
  async getCached<T>(path: string, read: DataReader<T>, query?: Query): Promise<Result<T>> {
    const key = buildQueryPath(path, query);
    const fetch = (flags: RequestFlags) => () => this.send('GET', path, { query, flags });
    const found = this.cache.find(key);
    if (found && !found.isFresh) void this.cache.fetchOnce(key, fetch({ background: true }));
    return decodeResponse(found?.reply ?? (await this.cache.fetchOnce(key, fetch({}))), read);
  }

  /** Always asks the server. */
  getFresh<T>(path: string, read: DataReader<T>, query?: Query): Promise<Result<T>> {
    this.cache.invalidate(path);
    return this.getCached(path, read, query);
  }

  /** Also reads what stands beside the data, such as the number of pages. */
  async getWithMeta<T>(
    path: string,
    read: (data: unknown, meta: JsonObject) => T,
    query?: Query,
  ): Promise<Result<T>> {
    const response = await this.send('GET', path, { query });
    const meta = readEnvelopeExtras(response.body);
    return decodeResponse(response, (data) => read(data, meta));
  }

  postJson<T>(path: string, read: DataReader<T>, body?: JsonBody): Promise<Result<T>> {
    return this.sendMutation('POST', path, read, body);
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

  /** Also after a failure the server may have changed something: what was read before is dropped. */
  async sendMutation<T>(
    method: string,
    path: string,
    read: DataReader<T>,
    body: unknown = null,
  ): Promise<Result<T>> {
    const response = await this.send(method, path, { body });
    this.cache.invalidate(path);
    return decodeResponse(response, read);
  }

  async send(
    method: string,
    path: string,
    parts: { query?: Query | undefined; body?: unknown; flags?: RequestFlags } = {},
  ): Promise<RawResponse> {
    try {
      const reply = await this.engine.send(newRequest(method, path, parts));
      return { status: reply.status, body: reply.body, failure: null };
    } catch (error) {
      if (!(error instanceof TransportError)) throw error;
      const kind = error.category === 'timeout' ? 'timeout' : 'unreachable';
      const failure = ApiFailure.network({ kind, detail: error.message });
      return { status: null, body: null, failure };
    }
  }

  /** Forgets everything that belongs to an account. */
  reset(): void {
    this.cache.clear();
    this.pacing.reset();
  }
}

/** For replies whose data says nothing more than that it went well. */
export const ignoreData: DataReader<null> = () => null;
