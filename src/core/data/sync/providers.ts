import { accountIdOf } from '../../account/account';
import type { AdoptionQueue } from '../../account/adoption';
import { apiClientProvider } from '../../account/api';
import { choiceOrderProvider } from '../../account/choice-order';
import { lastAccountIdOn } from '../../account/last-account';
import { sessionProvider } from '../../account/session';
import { ignoreData } from '../../network/client';
import { clockProvider } from '../../platform/clock';
import { networkClassProvider } from '../../platform/connectivity';
import { logger } from '../../platform/log';
import { ownPrefs, prefsProvider } from '../../platform/prefs';
import { takeTurnProvider } from '../../platform/turns';
import { answerLineProvider } from '../../platform/windows';
import { preferences } from '../../preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../../preferences/preferences';
import { provider } from '../../state/provider';
import type { Ref } from '../../state/ref';
import { appDatabaseProvider } from '../database/provider';
import { settingsChange, tourCompletion, waitingSettings } from '../outbox/account-changes';
import { Answers } from '../outbox/answers';
import { Outbox } from '../outbox/outbox';
import { forgetDeletedLearners } from './forget-learners';
import type { LearnerLine } from './learner-line';
import { sentWorkProvider } from './sent-work';
import { SyncEngine } from './sync-engine';
import type { SyncStatusSnapshot } from './sync-status';

const log = logger('velunkora.sync');

/** Empty for a guest, and until it is known who is signed in: what they queue goes to who signs in next. */
const learnerLine = provider<LearnerLine>('learnerLine', (ref) => {
  const userId = ref.watch(sessionProvider, accountIdOf) ?? '';
  const answers = new Answers(ref.watch(answerLineProvider));
  ref.onDispose(answers.listen());
  const [api, clock] = [ref.watch(apiClientProvider), ref.watch(clockProvider)];
  const sentWork = ref.watch(sentWorkProvider);
  return {
    userId,
    answers,
    api,
    clock,
    store: ref.watch(appDatabaseProvider),
    own: ref.watch(ownPrefs),
    onTaken: (days) => sentWork.note(days),
    isWanted: () => (accountIdOf(ref.read(sessionProvider)) ?? '') === userId,
  };
});

/** The engine of whoever is signed in; a guest has none. */
export const syncEngineProvider = provider<SyncEngine | null>('syncEngineProvider', (ref) => {
  const line = ref.watch(learnerLine);
  // An account may have been deleted elsewhere. What a run cannot end, the next one does.
  forgetDeletedLearners(ref).catch(() => {});
  if (line.userId === '') return null;
  const engine = new SyncEngine({
    ...line,
    takeTurn: ref.watch(takeTurnProvider),
    network: () => ref.read(networkClassProvider),
    preferences: () => syncPreferences(ref),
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
    new Outbox(ref.watch(learnerLine), ref.watch(choiceOrderProvider), () => {
      ref.read(sentWorkProvider).noteWork();
      ref.read(syncEngineProvider)?.kickSync();
    }),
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
    waitingSettings: (userId) => waitingSettings(ref.read(appDatabaseProvider), userId),
    // Done once they are safe. Nobody waits for the answers.
    patchAccountSettings: (patch) =>
      ref.read(outboxProvider).send(settingsChange(patch), ignoreData),
    postTourCompletion: (id) => ref.read(outboxProvider).send(tourCompletion(id), ignoreData),
    /** They are kept: their learner's next sign-in on this device sends them. */
    async dropPreviousAccountQueue() {
      const previous = lastAccountIdOn(ref.read(prefsProvider));
      if (previous !== null) await ref.read(appDatabaseProvider).claimOwnerlessOutbox(previous);
    },
  };
}
