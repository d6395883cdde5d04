import { jsonObjectOrNull } from '../records/json/values';
import type { Duration, Time } from '../records/time';
import type { Query } from './engine';
import type { RawResponse } from './envelope';

interface Stored {
  readonly reply: RawResponse;
  readonly at: Time;
}

interface Flight {
  isWanted: boolean;
  reply: Promise<RawResponse>;
}

const most = 200;

/** Keeps good replies to reads for a while, and lets equal reads share one request. */
export class RequestCache {
  private readonly stored = new Map<string, Stored>();
  private flights = new Map<string, Flight>();

  constructor(private readonly now: () => Time) {}

  find(
    key: string,
    cacheFor: Duration = 60_000,
  ): { readonly reply: RawResponse; readonly isFresh: boolean } | null {
    const found = this.stored.get(key);
    if (!found) return null;
    const age = Math.abs(this.now() - found.at); // the clock may have been set back
    return { reply: found.reply, isFresh: age < cacheFor };
  }

  fetchOnce(key: string, fetch: () => Promise<RawResponse>): Promise<RawResponse> {
    const running = this.flights.get(key);
    if (running) return running.reply;
    const flight: Flight = { isWanted: true, reply: fetch() };
    const isCurrent = () => this.flights.get(key) === flight;
    flight.reply = flight.reply
      .then((reply) => {
        if (flight.isWanted && isCurrent()) this.store(key, reply);
        return reply;
      })
      .finally(() => {
        if (isCurrent()) this.flights.delete(key);
      });
    this.flights.set(key, flight);
    return flight.reply;
  }

  /**
   * Drops what is stored under a path. A request on its way still answers, and is not stored. `isChanged`:
   * it may know nothing of the change, and answers only who waits for it already.
   */
  invalidateCachedPath(pathOrKey: string, isChanged: boolean): void {
    const [prefix = ''] = pathOrKey.split('?');
    for (const key of this.stored.keys()) if (key.startsWith(prefix)) this.stored.delete(key);
    for (const [key, flight] of this.flights) {
      if (!key.startsWith(prefix)) continue;
      flight.isWanted = false;
      if (isChanged) this.flights.delete(key);
    }
  }

  /** For another account: nothing of the last one may be shown, not even what is still on its way. */
  clearRequestCache(): void {
    this.stored.clear();
    this.flights = new Map();
  }

  private store(key: string, reply: RawResponse): void {
    if (!isCacheableResponse(reply)) return;
    this.stored.set(key, { reply, at: this.now() });
    if (this.stored.size <= most) return;
    const [oldest] = [...this.stored].sort(([, a], [, b]) => a.at - b.at);
    if (oldest) this.stored.delete(oldest[0]);
  }
}

/** The same for equal queries, in any order. */
export function buildQueryPath(path: string, query: Query = {}): string {
  const entries = Object.entries(query).map(([name, value]) => `${name}=${String(value)}`);
  return entries.length > 0 ? `${path}?${entries.sort().join('&')}` : path;
}

function isCacheableResponse({ status, body, failure }: RawResponse): boolean {
  const isGood = status !== null && status >= 200 && status <= 299;
  return !failure && isGood && jsonObjectOrNull(body)?.ok === true;
}
