import type { Clock } from '../platform/clock';
import { jsonObjectOrNull, stringOrNull } from '../records/json/values';
import type { Duration, Time } from '../records/time';
import type { ClockSkew } from './clock-skew';
import type { HttpEngine, HttpReply, HttpRequest, Interceptor } from './engine';
import { ThrottleCode } from './failure';
import type { PacingState } from './pacing';
import { headerInt, headerSeconds, parseRetryAfter } from './retry-after';

/** Keeps to the server's limits, and learns its clock on the way. */
export class ThrottleInterceptor implements Interceptor {
  constructor(
    private readonly engine: HttpEngine,
    private readonly clock: Clock,
    private readonly pacing: PacingState,
    private readonly skew: ClockSkew,
  ) {}

  async before({ flags }: HttpRequest): Promise<void> {
    await this.wait(this.pacing.pacingDelay(flags.weight ?? 1, this.clock.now()));
    flags.sentAt = this.clock.now();
  }

  async after(reply: HttpReply): Promise<HttpReply> {
    const now = this.clock.now();
    const { headers, request } = reply;
    this.skew.applyClockSample(headers.get('date'), request.flags.sentAt ?? Infinity, now);
    this.pacing.learn(headerInt(headers.get('ratelimit-limit')));
    this.pacing.extendPacingWindow(headerSeconds(headers.get('ratelimit-reset')), now);
    const signal = readThrottleSignal(reply, now + this.skew.offset);
    if (!signal) return reply;
    this.pacing.extendPacingWindow(signal.retryAfter, now);
    const delay = decideThrottleRetry(request, signal);
    if (delay === null) return reply;
    await this.wait(delay);
    const attempt = (request.flags.attempt ?? 0) + 1;
    return this.engine.send({ ...request, flags: { ...request.flags, attempt } });
  }

  private wait(delay: Duration): Promise<void> {
    if (delay <= 0) return Promise.resolve();
    return new Promise((resolve) => this.clock.after(delay, resolve));
  }
}

interface ThrottleSignal {
  readonly status: number;
  readonly code: ThrottleCode;
  readonly retryAfter: Duration | null;
}

/** A 503 may also be maintenance: only its code tells. */
function readThrottleSignal(
  { status, body, headers }: Pick<HttpReply, 'status' | 'body' | 'headers'>,
  serverTime: Time,
): ThrottleSignal | null {
  if (status !== 429 && status !== 503) return null;
  const info = jsonObjectOrNull(body) ?? {};
  const named = stringOrNull(info.code);
  const code = named ? ThrottleCode.fromWire(named) : 'rateLimited';
  if (status === 503 && (!named || code === 'unknown')) return null;
  const retryAfter =
    parseRetryAfter(headers.get('retry-after'), serverTime, named && info.retryAfter) ??
    headerSeconds(headers.get('ratelimit-reset'));
  return { status, code, retryAfter };
}

/** Only what somebody is waiting for is sent again, only reads, at most twice, and not after long. */
function decideThrottleRetry(
  { method, flags }: Pick<HttpRequest, 'method' | 'flags'>,
  { status, retryAfter }: ThrottleSignal,
): Duration | null {
  const mayRetry = status === 429 && method === 'GET' && !flags.background;
  const delay = retryAfter ?? 1000;
  return mayRetry && (flags.attempt ?? 0) < 2 && delay <= 10_000 ? delay : null;
}
