import { accountIdOf } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { localeControllerProvider } from '../../../core/account/locale';
import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import type { Store } from '../../../core/data/database/operations';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import { libraryCache } from '../../../core/data/library-cache';
import { syncEngineProvider } from '../../../core/data/sync/providers';
import type { SyncEngine } from '../../../core/data/sync/sync-engine';
import type { UiLocale } from '../../../core/models/account';
import type { ApiClient } from '../../../core/network/client';
import { clockProvider, type Clock } from '../../../core/platform/clock';
import { takeTurnProvider, type TakeTurn } from '../../../core/platform/turns';
import type { Time } from '../../../core/records/time';
import { ReviewContentCache } from './review-content-cache';

/** Everything that the reviews of one learner need. */
export interface ReviewLine {
  /** Whose cards they are; empty for a guest. */
  readonly ownerId: string;
  readonly store: Store;
  readonly api: ApiClient;
  /** For waiting. */
  readonly clock: Clock;
  /** By the server's clock, as far as that is known: the device's own may be a day off. */
  readonly now: () => Time;
  readonly contents: ReviewContentCache;
  readonly engine: SyncEngine | null;
  readonly takeTurn: TakeTurn;
  /** In which the server answers. */
  readonly language: () => UiLocale;
  /** False once the learner has left: then nothing more is asked in their name. */
  readonly isWanted: () => boolean;
}

export const reviewLineProvider = provider<ReviewLine>('reviewLineProvider', (ref) => {
  const ownerId = ref.watch(sessionProvider, accountIdOf) ?? '';
  const store = ref.watch(appDatabaseProvider);
  const clock = ref.watch(clockProvider);
  const api = ref.watch(apiClientProvider);
  const takeTurn = ref.watch(takeTurnProvider);
  return {
    ownerId,
    store,
    clock,
    api,
    now: () => api.serverNow(),
    contents: new ReviewContentCache(ref.watch(libraryCache), ownerId, takeTurn),
    engine: ref.watch(syncEngineProvider),
    takeTurn,
    language: () => ref.read(localeControllerProvider).locale,
    isWanted: () => (accountIdOf(ref.read(sessionProvider)) ?? '') === ownerId,
  };
});
