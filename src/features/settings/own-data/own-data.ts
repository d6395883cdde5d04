import { accountIdOf } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { authRepositoryProvider } from '../../../core/account/auth-repository';
import { accountKeys, markDeleted } from '../../../core/account/last-account';
import { uiLocaleKey } from '../../../core/account/locale';
import { sessionProvider } from '../../../core/account/session';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import { libraryCache } from '../../../core/data/library-cache';
import { forgetDeletedLearners } from '../../../core/data/sync/forget-learners';
import { syncEngineProvider } from '../../../core/data/sync/providers';
import { ApiFailure, err, Ok, type Result } from '../../../core/network/failure';
import { clockProvider } from '../../../core/platform/clock';
import { networkClassProvider } from '../../../core/platform/connectivity';
import { appLog } from '../../../core/platform/log';
import { prefsProvider, type Prefs } from '../../../core/platform/prefs';
import { saveFileProvider } from '../../../core/platform/save-file';
import { allPreferences } from '../../../core/preferences/definitions';
import { preferencesProvider } from '../../../core/preferences/preferences';
import { isoText } from '../../../core/records/time';
import type { Container } from '../../../core/state/container';
import { tourLedgerProvider } from '../../../core/tours/tour-ledger';
import { settingsRepositoryProvider } from './settings-repository';

/** Gives the learner a file with everything that the server knows of them. */
export async function startDataExport(app: Container): Promise<Result<null>> {
  const answer = await app.read(settingsRepositoryProvider).exportUserData();
  if (answer.is === 'Err') return answer;
  const day = isoText(app.read(clockProvider).now()).slice(0, 10);
  const content = JSON.stringify(answer.value, null, 2);
  app.read(saveFileProvider)(`velunkora-${day}.json`, content, 'application/json');
  return Ok(null);
}

/** Lets the learner begin anew, on the server and on this device. */
export async function resetProgress(app: Container): Promise<Result<null>> {
  const learner = accountIdOf(app.read(sessionProvider));
  const answer = await app.read(settingsRepositoryProvider).resetUserProgress();
  if (answer.is === 'Err' || learner === null) return answer;
  const engine = app.read(syncEngineProvider);
  await engine?.pushed();
  await engine?.pulled();
  await quietly(app.read(appDatabaseProvider).forgetStudy(learner));
  app.control(tourLedgerProvider).clear();
  app.read(apiClientProvider).resetApiClient();
  // Whatever shows something of the server reads it again.
  app.invalidate(libraryCache);
  await app.control(sessionProvider).refreshAccount();
  void engine?.syncNow().catch(() => {});
  return answer;
}

/** Ends the account, and with it everything that this device knows of its learner. */
export async function deleteAccount(app: Container): Promise<Result<null>> {
  const session = app.control(sessionProvider);
  const learner = accountIdOf(app.read(sessionProvider));
  const engine = app.read(syncEngineProvider);
  const prefs = app.read(prefsProvider);
  const isSent = app.read(networkClassProvider) !== 'none';
  const answer = await app.read(settingsRepositoryProvider).deleteUserAccount();
  if (answer.is === 'Err') {
    if (answer.failure.is !== 'network' || !isSent) return answer;
    // The answer may have been lost on its way.
    const now = await app.read(authRepositoryProvider).fetchMe();
    if (now.action === 'setUser') return err(ApiFailure.server());
    if (now.action !== 'logout' || !now.isDeleted) return err(unanswered);
  }
  // Before the session ends: home then asks whether anybody can come back.
  if (learner !== null) markDeleted(prefs, learner);
  await session.endSession();
  await engine?.pushed();
  await engine?.pulled();
  await quietly(forgetDeletedLearners(app));
  forgetTexts(prefs);
  app.invalidate(preferencesProvider);
  return Ok(null);
}

/** Not every server says of whom it does not know any more that their account was deleted. */
const unanswered = ApiFailure.network({ kind: 'timeout' });

/** Other learners keep theirs, and what was chosen for the device, such as its language. */
function forgetTexts(prefs: Prefs): void {
  const ofDevice = allPreferences.filter(({ accountKey }) => accountKey === null);
  const kept = new Set([
    ...accountKeys,
    uiLocaleKey,
    ...ofDevice.map(({ storageKey }) => storageKey),
  ]);
  for (const key of prefs.keys) if (!kept.has(key)) prefs.remove(key);
}

/** The server has done its part. A store that fails tells the learner itself. */
const quietly = (work: Promise<unknown>): Promise<unknown> =>
  work.catch((error: unknown) => appLog.warning('The store kept what it was to forget', error));
