import { deletedAccountsOn, forgetDeleted } from '../../account/last-account';
import { prefsProvider } from '../../platform/prefs';
import type { Scope } from '../../state/ref';
import { appDatabaseProvider } from '../database/provider';

/** Leaves nothing here of those whose accounts were deleted. Where it fails, it is still to be done. */
export async function forgetDeletedLearners(ref: Pick<Scope, 'read'>): Promise<void> {
  const prefs = ref.read(prefsProvider);
  for (const learner of deletedAccountsOn(prefs)) {
    await ref.read(appDatabaseProvider).forgetLearner(learner);
    // Last: the pages that the learner has left may have kept something yet.
    const own = prefs.of(learner);
    for (const key of own.keys) own.remove(key);
    forgetDeleted(prefs, learner);
  }
}
