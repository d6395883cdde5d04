import { accountIdOf, type Session } from '../../core/account/account';
import { onboardingPath, type OnboardingAnswers } from '../../core/account/auth-repository';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { outboxProvider } from '../../core/data/sync/providers';
import { appLog } from '../../core/platform/log';
import { prefsProvider } from '../../core/platform/prefs';
import { stringOrNull } from '../../core/records/json/values';
import { newUuid } from '../../core/records/uuid';
import { controller, Notifier } from '../../core/state/notifier';

const key = 'velunkora_onboarding_answered';

/** The learner whose answers wait on this device until the server can be reached. */
export class WaitingAnswers extends Notifier<string | null> {
  build(): string | null {
    const { ref } = this;
    const prefs = ref.watch(prefsProvider);
    const waiting = prefs.read(key);
    if (ref.watch(sessionProvider, onboardedIdOf) !== waiting) return waiting;
    // They have arrived. From now on the account decides, also when its learner starts over.
    prefs.remove(key);
    return null;
  }

  /** The learner goes on at once. A device that cannot store the answers asks again next time. */
  async keep(answers: OnboardingAnswers): Promise<void> {
    const { ref } = this;
    const learner = accountIdOf(ref.read(sessionProvider));
    if (learner === null) return;
    this.state = learner;
    const outbox = ref.read(outboxProvider);
    try {
      await outbox.enqueueMutation(newUuid(), 'user.onboarding', onboardingPath, { ...answers });
      ref.read(prefsProvider).write(key, learner);
    } catch (error) {
      appLog.warning('The first answers could not be stored', error);
    }
  }
}

export const waitingAnswersProvider = provider(
  'waitingAnswersProvider',
  controller(() => new WaitingAnswers()),
);

/** Whether the learner still has to be asked how to begin. */
export const onboardingPendingProvider = provider('onboardingPendingProvider', (ref) => {
  const learner = ref.watch(sessionProvider, accountIdOf);
  const asked = [ref.watch(sessionProvider, onboardedIdOf), ref.watch(waitingAnswersProvider)];
  return learner !== null && !asked.includes(learner);
});

const onboardedIdOf = (session: Session): string | null =>
  session.is === 'active' && stringOrNull(session.account.settings.get('onboardedAt')) !== null
    ? session.account.id
    : null;
