import { accountIdOf, type Session } from '../../core/account/account';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { beginningChange } from '../../core/data/outbox/account-changes';
import { outboxProvider } from '../../core/data/sync/providers';
import { ignoreData } from '../../core/network/client';
import { refusesChange } from '../../core/network/consequences';
import { ApiFailure, err, Ok, type Result } from '../../core/network/failure';
import { ownPrefs } from '../../core/platform/prefs';
import { stringOrNull } from '../../core/records/json/values';
import { controller, Notifier } from '../../core/state/notifier';

const key = 'velunkora_onboarding_answered';

export interface OnboardingAnswers {
  readonly level?: string;
  readonly goal?: string;
  readonly timezone?: string;
}

/** The learner whose answers wait on this device until the server can be reached. */
class WaitingAnswers extends Notifier<string | null> {
  build(): string | null {
    const { ref } = this;
    const own = ref.watch(ownPrefs);
    const waiting = own.read(key);
    if (ref.watch(sessionProvider, onboardedIdOf) !== waiting) return waiting;
    // They have arrived. From now on the account decides, also when its learner starts over.
    own.remove(key);
    return null;
  }

  /** Nobody is kept from learning because the server cannot be reached: then it is told later. */
  async send(answers: OnboardingAnswers): Promise<Result<null>> {
    const { ref } = this;
    const learner = accountIdOf(ref.read(sessionProvider));
    if (learner === null) return err(ApiFailure.unauthorized());
    const own = ref.read(ownPrefs);
    const change = beginningChange({ ...answers });
    const { isKept, soon, answer } = await ref.read(outboxProvider).send(change, ignoreData);
    if (isKept) own.write(key, learner);
    void answer.then(({ is }) => {
      if (is === 'Ok' && ref.alive) void ref.control(sessionProvider).refreshAccount();
    });
    const first = await soon;
    if (first?.is === 'Err' && refusesChange(first.failure)) {
      own.remove(key);
      return first;
    }
    // A device that cannot store the answers asks again next time.
    if (ref.alive) this.state = learner;
    return Ok(null);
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
