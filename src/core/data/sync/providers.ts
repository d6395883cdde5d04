import { accountIdOf } from '../../account/account';
import type { AdoptionQueue } from '../../account/adoption';
import { apiClientProvider } from '../../account/api';
import { lastAccountIdOn } from '../../account/last-account';
import { sessionProvider } from '../../account/session';
import { clockProvider } from '../../platform/clock';
import { networkClassProvider } from '../../platform/connectivity';
import { logger } from '../../platform/log';
import { prefsProvider } from '../../platform/prefs';
import { takeTurnProvider } from '../../platform/turns';
import { preferences } from '../../preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../../preferences/preferences';
import { provider } from '../../state/provider';
import type { Ref } from '../../state/ref';
import { appDatabaseProvider } from '../database/provider';
import { Outbox } from '../outbox/outbox';
import { SyncEngine } from './sync-engine';
import type { SyncStatusSnapshot } from './sync-status';

const log = logger('velunkora.sync');

/** The engine of whoever is signed in; a guest has none. */
export const syncEngineProvider = provider<SyncEngine | null>('syncEngineProvider', (ref) => {
  const userId = ref.watch(sessionProvider, accountIdOf);
  if (userId === null) return null;
  const engine = new SyncEngine({
    userId,
    store: ref.watch(appDatabaseProvider),
    api: ref.watch(apiClientProvider),
    clock: ref.watch(clockProvider),
    takeTurn: ref.watch(takeTurnProvider),
    network: () => ref.read(networkClassProvider),
    preferences: () => syncPreferences(ref),
    isWanted: () => accountIdOf(ref.read(sessionProvider)) === userId,
  });
  ref.listen(networkClassProvider, (next) => engine.networkChanged(next));
  ref.onDispose(() => engine.stop());
  engine.start().catch((error: unknown) => log.severe('sync did not start', error));
  return engine;
});

function syncPreferences(ref: Ref) {
  const state = ref.read(preferencesProvider);
  return {
    dataSaver: preferenceValueOf(state, preferences.dataSaver),
    policy: preferenceValueOf(state, preferences.syncOverCellular),
  };
}

export const outboxProvider = provider(
  'outboxProvider',
  (ref) =>
    new Outbox(
      ref.watch(appDatabaseProvider),
      ref.watch(clockProvider),
      () => accountIdOf(ref.read(sessionProvider)) ?? '',
      () => ref.read(syncEngineProvider)?.kickSync(),
    ),
);

export const syncStatus = provider<SyncStatusSnapshot | null>('syncStatus', (ref) => {
  const engine = ref.watch(syncEngineProvider);
  if (!engine) return null;
  ref.onDispose(engine.status.listen((snapshot) => ref.set(snapshot)));
  return engine.status.snapshot;
});

/** What a sign-in does with the changes that wait on this device. */
export function adoptionQueue(ref: Ref): AdoptionQueue {
  return {
    enqueueMutation: (...change) => ref.read(outboxProvider).enqueueMutation(...change),
    keepLessonStep: (userId, lessonId, step, at) =>
      ref.read(appDatabaseProvider).addLessonStep({ userId, lessonId }, step, at),
    /** They are kept: their learner's next sign-in on this device sends them. */
    async dropPreviousAccountQueue() {
      const previous = lastAccountIdOn(ref.read(prefsProvider));
      if (previous !== null) await ref.read(appDatabaseProvider).claimOwnerlessOutbox(previous);
    },
  };
}
