import type { Change } from '../data/outbox/queued-change';
import type { Prefs } from '../platform/prefs';
import { mapOrEmpty, textOrNull, type JsonObject } from '../records/json/values';

export type Attempt = Required<Pick<Change, 'clientMutationId' | 'path' | 'body'>>;

/**
 * What was handed in, until its learner has seen the result: that may arrive while the page is closed, and
 * the same attempt, sent again, gets the same result.
 */
export class UnseenAttempts {
  constructor(private readonly own: Prefs) {}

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

  forget(path: string): void {
    this.own.remove(keyOf(path));
    this.own.remove(askedKeyOf(path));
  }
}

const keyOf = (path: string) => `unseen ${path}`;
const askedKeyOf = (path: string) => `unseen paper ${path}`;
