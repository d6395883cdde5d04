import type { Change } from '../../../core/data/outbox/queued-change';
import type { Prefs } from '../../../core/platform/prefs';
import { mapOrEmpty, textOrNull } from '../../../core/records/json/values';

export type Attempt = Required<Pick<Change, 'clientMutationId' | 'path' | 'body'>>;

/**
 * What was handed in, until its learner has seen the result: that may arrive while the page is closed, and
 * the same attempt, sent again, gets the same result.
 */
export class UnseenAttempts {
  constructor(private readonly own: Prefs) {}

  keep({ path, clientMutationId, body }: Attempt): void {
    this.own.writeJson(keyOf(path), { clientMutationId, body });
  }

  find(path: string): Attempt | null {
    const kept = this.own.readJson(keyOf(path));
    const clientMutationId = textOrNull(kept?.clientMutationId);
    return clientMutationId === null
      ? null
      : { clientMutationId, path, body: mapOrEmpty(kept?.body) };
  }

  forget(path: string): void {
    this.own.remove(keyOf(path));
  }
}

const keyOf = (path: string) => `unseen ${path}`;
