import { provider } from '../../account/provider';
import { ApiFailure } from '../../network/failure';
import { ownPrefs, type Prefs } from '../../platform/prefs';
import { mapOrEmpty, textOrNull, type JsonObject } from '../../records/json/values';
import { syncEngineProvider } from '../sync/providers';
import type { SyncEngine } from '../sync/sync-engine';
import type { QueuedWrite } from '../sync/sync-status';
import type { Change } from './queued-change';

export type Attempt = Required<Pick<Change, 'clientMutationId' | 'path' | 'body'>>;

/**
 * What was handed in, until its learner has seen the result: that may arrive while the page is closed, and
 * the same attempt, sent again, gets the same result.
 */
export class UnseenAttempts {
  constructor(
    private readonly own: Prefs,
    private readonly engine: SyncEngine | null,
  ) {}

  /** `asked` is as the server sent it. It has a place of its own: where that is lacking, the attempt still fits. */
  keep({ path, clientMutationId, body }: Attempt, asked: JsonObject): void {
    this.own.writeJson(keyOf(path), { clientMutationId, body });
    this.own.writeJson(askedKeyOf(path), asked);
  }

  find(path: string): Attempt | null {
    const kept = this.own.readJson(keyOf(path));
    const clientMutationId = textOrNull(kept?.clientMutationId);
    return clientMutationId === null
      ? null
      : { clientMutationId, path, body: mapOrEmpty(kept?.body) };
  }

  findAsked = (path: string): JsonObject | null => this.own.readJson(askedKeyOf(path));

  /**
   * Why the server has refused it while nobody looked: sent again, it would be refused again. Who takes this
   * tells the learner, so that it is listed no more.
   */
  async takeRefusal(path: string): Promise<ApiFailure | null> {
    const { engine } = this;
    const id = this.find(path)?.clientMutationId;
    const refused = await engine?.listQueuedWrites().catch(() => []); // the learner is told elsewhere
    const change = refused?.find(({ clientMutationId }) => clientMutationId === id);
    if (!change) return null;
    engine?.discardOutboxEntry(change.id).catch(() => {}); // then it stays listed
    return refusals[change.lastError ?? ''] ?? ApiFailure.badRequest();
  }

  forget(path: string): void {
    this.own.remove(keyOf(path));
    this.own.remove(askedKeyOf(path));
  }

  /** For changes that the learner has thrown away: they have no result. */
  forgetThrownAway(changes: readonly QueuedWrite[]): void {
    const paths = this.own.keys
      .filter((key) => key.startsWith(keyOf('/')))
      .map((key) => key.slice(keyOf('').length));
    for (const path of paths) {
      const id = this.find(path)?.clientMutationId;
      if (changes.some(({ clientMutationId }) => clientMutationId === id)) this.forget(path);
    }
  }
}

const keyOf = (path: string) => `unseen ${path}`;
const askedKeyOf = (path: string) => `unseen paper ${path}`;

/** The outbox keeps only a short name of them. */
const refusals: { readonly [code in string]?: ApiFailure } = {
  conflict: ApiFailure.conflict(),
  not_found: ApiFailure.notFound(),
};

export const unseenAttempts = provider(
  'unseenAttempts',
  (ref) => new UnseenAttempts(ref.watch(ownPrefs), ref.watch(syncEngineProvider)),
);
