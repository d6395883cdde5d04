import type { Clock } from '../platform/clock';
import { enumeration } from '../records/enumeration';
import { parseJson } from '../records/json/parse';
import type { JsonObject } from '../records/json/values';
import type { OneOf } from '../records/kinds';
import type { Duration, Time } from '../records/time';

export interface HttpRequest {
  readonly method: string;
  readonly path: string;
  readonly query: Query;
  readonly body: unknown;
  readonly headers: Headers;
  readonly flags: RequestFlags;
}

export type Query = Readonly<Record<string, string | number | boolean | readonly string[]>>;

/** What the interceptors tell each other about a request. */
export interface RequestFlags {
  /** Nobody is waiting for it: it is not sent again when the server is busy. */
  background?: boolean;
  /**
   * What it costs the server, in simple reads. A page made of many parts is 3, a search or a set of questions
   * 4, an assessment 8. A probe is 0, as it has to answer while all else waits.
   */
  weight?: number;
  /** It renews the token itself. */
  noRefresh?: boolean;
  /** It must not say who asks. */
  anonymous?: boolean;
  /** Who sends it asks next whether the server is there: without an answer it alone does not tell. */
  isProbed?: boolean;
  /** It still arrives when the page is closed behind it. */
  outlivesPage?: boolean;
  /** Asked last of all before it leaves: false when the work belongs to somebody who has left. */
  isWanted?: () => boolean;
  startedAt?: Time;
  sentAt?: Time;
  /** How often it was sent before. */
  attempt?: number;
}

export interface HttpReply {
  readonly request: HttpRequest;
  readonly status: number;
  readonly headers: Headers;
  readonly body: unknown;
}

/** What a browser can tell about an exchange without a reply. */
export const TransportErrorKind = enumeration('TransportErrorKind', [
  'timeout',
  'connection',
  'cancelled',
]);
export type TransportErrorKind = OneOf<typeof TransportErrorKind>;

export class TransportError extends Error {
  constructor(
    readonly kind: TransportErrorKind,
    message: string,
  ) {
    super(message);
  }
}

/** Works on every request before it is sent, and on every reply. May hold both up. */
export interface Interceptor {
  before?(request: HttpRequest): void | Promise<void>;
  /** May give another reply in place of this one. */
  after?(reply: HttpReply): HttpReply | Promise<HttpReply>;
  failed?(error: TransportError, request: HttpRequest): void;
}

export type Fetch = (address: string, init: RequestInit) => Promise<Response>;

/** How long nothing may come: before a reply, and between two parts of it. */
const patience: Duration = 20_000;

/**
 * Sends requests through a chain of interceptors. Each may send a request again, and that one passes
 * the whole chain.
 */
export class HttpEngine {
  interceptors: readonly Interceptor[] = [];

  constructor(
    readonly baseUrl: string,
    private readonly clock: Clock,
    private readonly fetch: Fetch,
  ) {}

  async send(request: HttpRequest): Promise<HttpReply> {
    for (const interceptor of this.interceptors) await interceptor.before?.(request);
    let reply: HttpReply;
    try {
      reply = await this.exchange(request);
    } catch (error) {
      if (error instanceof TransportError) {
        for (const interceptor of this.interceptors) interceptor.failed?.(error, request);
      }
      throw error;
    }
    for (const interceptor of this.interceptors) {
      const next = await interceptor.after?.(reply);
      if (next && next.request !== request) return next; // sent again: it has passed the chain
      reply = next ?? reply;
    }
    return reply;
  }

  addressOf({ path, query }: Pick<HttpRequest, 'path' | 'query'>): string {
    const parameters = new URLSearchParams();
    for (const [name, value] of Object.entries(query)) {
      for (const one of [value].flat()) parameters.append(name, String(one));
    }
    const search = parameters.toString();
    return `${this.baseUrl}${path}${search ? `?${search}` : ''}`;
  }

  private async exchange(request: HttpRequest): Promise<HttpReply> {
    if (request.flags.isWanted?.() === false) {
      throw new TransportError('cancelled', 'The learner has left.');
    }
    const content = request.body === null ? {} : { body: JSON.stringify(request.body) };
    const abort = new AbortController();
    let stopWaiting = () => {};
    const wait = () => {
      stopWaiting();
      stopWaiting = this.clock.after(patience, () => abort.abort());
    };
    wait();
    try {
      const response = await this.fetch(this.addressOf(request), {
        method: request.method,
        headers: request.headers,
        signal: abort.signal,
        keepalive: request.flags.outlivesPage === true && isShort(content.body),
        cache: 'no-store', // what belongs to an account must not lie in the browser's cache
        ...content,
      });
      const { status, headers } = response;
      const body = readBody(await readText(response, wait));
      if (isForeign(status, body)) throw new Error('A page in place of the server has answered.');
      return { request, status, headers, body };
    } catch (error) {
      const message = error instanceof Error ? error.message : String(error);
      throw new TransportError(abort.signal.aborted ? 'timeout' : 'connection', message);
    } finally {
      stopWaiting();
    }
  }
}

export function newRequest(
  method: string,
  path: string,
  parts: { query?: Query | undefined; body?: unknown; flags?: RequestFlags } = {},
): HttpRequest {
  const { query = {}, body = null, flags = {} } = parts;
  const headers = new Headers({ Accept: 'application/json' });
  if (body !== null) headers.set('Content-Type', 'application/json');
  return { method, path, query, body, headers, flags };
}

/** A browser refuses requests that outlive the page when together they have more than 64 kB. */
const isShort = (body = '') => new TextEncoder().encode(body).length <= 30_000;

/** A slow line may take its time, as long as something comes. */
async function readText({ body }: Response, wait: () => void): Promise<string> {
  const reader = body?.getReader();
  const decoder = new TextDecoder();
  let text = '';
  for (;;) {
    wait();
    const part = await reader?.read();
    if (!part || part.done) return text + decoder.decode();
    text += decoder.decode(part.value, { stream: true });
  }
}

/** What is no JSON stays a text, and is reported as such. */
function readBody(text: string): unknown {
  if (text === '') return null;
  try {
    return parseJson(text);
  } catch {
    return text;
  }
}

/**
 * The server answers in JSON. A page comes from something before it, such as the sign-in page of a wifi, or
 * is cut off. Only a failing server may have nobody but a gateway to say so.
 */
const isForeign = (status: number, body: unknown) =>
  typeof body === 'string' && (status < 500 || status === 511);

export type JsonBody = JsonObject | readonly unknown[];
