import { accountIdOf } from '../account/account';
import { apiClientProvider } from '../account/api';
import { provider } from '../account/provider';
import { sessionProvider } from '../account/session';
import type { ApiClient, ReadTerms } from '../network/client';
import { passesByItself, saysGone } from '../network/consequences';
import type { Query } from '../network/engine';
import type { DataReader } from '../network/envelope';
import { ApiFailure, err, Ok, type Result } from '../network/failure';
import { buildQueryPath } from '../network/request-cache';
import { clockProvider, type Clock } from '../platform/clock';
import { takeTurnProvider, type TakeTurn } from '../platform/turns';
import { enumeration } from '../records/enumeration';
import { mapOrEmpty, type JsonObject } from '../records/json/values';
import { anything, optional, time, type OneOf } from '../records/kinds';
import { record } from '../records/record';
import type { Duration } from '../records/time';
import { libraryCache, type LibraryCache } from './library-cache';

/** Where a dictionary answer came from. */
const ReadOrigin = enumeration('ReadOrigin', ['network', 'cache']);
type ReadOrigin = OneOf<typeof ReadOrigin>;

class SourcedRecord extends record('Sourced', {
  value: anything(),
  origin: ReadOrigin,
  /** When the server sent it; null for an answer that has just come. */
  fetchedAt: optional(time),
  /** Why it is no news; null also while the server is still being asked. */
  failure: optional(ApiFailure),
}) {}

/** A value of the server, and whether it is news or what this device has kept. */
export type Sourced<T> = SourcedRecord & { readonly value: T };
const sourced = <T>(...[values]: ConstructorParameters<typeof SourcedRecord>) =>
  new SourcedRecord(values) as Sourced<T>;

/** Something that the server tells: where it stands and how it is read. */
export interface ServerDocument<T> extends ReadTerms {
  readonly path: string;
  readonly query?: Query;
  readonly read: DataReader<T>;
  /** The same for everybody, such as a passage; else each learner has a copy of their own. */
  readonly isShared?: boolean;
  /** How long the copy is good; without it, until others need the room. */
  readonly keepFor?: Duration;
}

/** Reads what the server tells one learner, and keeps a copy for a time without a connection. */
export class StoredReads {
  /** How often each copy has been amended. */
  private readonly amendments = new Map<string, number>();

  constructor(
    private readonly api: ApiClient,
    private readonly kept: LibraryCache,
    private readonly clock: Clock,
    /** Empty for a guest. */
    private readonly ownerId: string,
    private readonly takeTurn: TakeTurn,
  ) {}

  /** The server's answer; where there is none, the copy, if there is one. */
  async read<T>(of: ServerDocument<T>, isForced = false): Promise<Result<Sourced<T>>> {
    const answer = await this.ask(of, isForced);
    if (answer.is === 'Ok') return answer;
    const { failure } = answer;
    if (!passesByItself(failure) && failure.is !== 'malformed') return answer;
    const copy = await this.readCopy(of);
    return copy ? Ok(copy.copy({ failure })) : answer;
  }

  /** Only the server. `isForced`: not from memory either. */
  async ask<T>(of: ServerDocument<T>, isForced = false): Promise<Result<Sourced<T>>> {
    const { path, query, weight, cacheFor } = of;
    const raw = (data: unknown, extras: JsonObject) => ({ data, extras });
    const get = isForced ? 'getFresh' : 'getCached';
    const [, key] = this.placeOf(of);
    const amendments = this.amendments.get(key);
    const answer = await this.api[get](path, raw, query, { weight, cacheFor });
    if (answer.is === 'Err') {
      if (saysGone(answer.failure)) void this.kept.remove(...this.placeOf(of));
      return answer;
    }
    const { data, extras } = answer.value;
    try {
      const value = of.read(data, extras);
      // Else it was on its way before the change, and knows nothing of it.
      if (amendments === this.amendments.get(key)) void this.keep(of, data);
      return Ok(sourced({ value, origin: 'network' }));
    } catch (error) {
      return err(ApiFailure.malformed({ detail: `${path} did not decode. ${String(error)}` }));
    }
  }

  async readCopy<T>(of: ServerDocument<T>): Promise<Sourced<T> | null> {
    const [owner, key] = this.placeOf(of);
    const copy = await this.kept.read(owner, key);
    if (!copy) return null;
    try {
      return sourced({ value: of.read(copy.data, {}), origin: 'cache', fetchedAt: copy.fetchedAt });
    } catch {
      await this.kept.remove(owner, key);
      return null;
    }
  }

  /** After a change: what was read below these paths is not true any more. */
  async forget(...paths: readonly string[]): Promise<void> {
    for (const path of paths) this.api.invalidateCachedPath(path);
    for (const path of paths) await this.kept.forgetPrefix(this.ownerId, path);
  }

  /** One less in a list, also when it is read again before the server has heard of that. */
  leaveOut(path: string, id: string | number): Promise<void> {
    const isOther = (row: unknown) => mapOrEmpty(row).id !== id;
    return this.amend(path, (rows) => (Array.isArray(rows) ? rows.filter(isOther) : rows));
  }

  /** After a change that is known in full: the copy on this device follows it. */
  async amend(path: string, change: (data: unknown) => unknown): Promise<void> {
    this.api.invalidateCachedPath(path);
    this.amendments.set(path, (this.amendments.get(path) ?? 0) + 1);
    await this.takeTurn(`copy of ${path}`, async () => {
      const copy = await this.kept.read(this.ownerId, path);
      if (copy) await this.kept.write(this.ownerId, path, change(copy.data));
    });
  }

  private async keep(of: ServerDocument<unknown>, data: unknown): Promise<void> {
    const expiresAt = of.keepFor === undefined ? null : this.clock.now() + of.keepFor;
    await this.kept.write(...this.placeOf(of), data, expiresAt);
  }

  private placeOf({
    path,
    query,
    isShared,
  }: ServerDocument<unknown>): [owner: string, key: string] {
    return [isShared ? '' : this.ownerId, buildQueryPath(path, query)];
  }
}

export const storedReads = provider(
  'storedReads',
  (ref) =>
    new StoredReads(
      ref.watch(apiClientProvider),
      ref.watch(libraryCache),
      ref.watch(clockProvider),
      ref.watch(sessionProvider, accountIdOf) ?? '',
      ref.watch(takeTurnProvider),
    ),
);
