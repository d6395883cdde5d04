import { sessionProvider } from '../../core/account/session';
import { stringOrNull } from '../../core/records/json/values';
import { provider } from '../../core/state/provider';

/** Whether the learner still has to be asked how to begin. */
export const onboardingPendingProvider = provider('onboardingPendingProvider', (ref) =>
  ref.watch(
    sessionProvider,
    (session) =>
      session.is === 'active' && stringOrNull(session.account.settings.get('onboardedAt')) === null,
  ),
);
