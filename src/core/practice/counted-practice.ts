import type { Hear } from '../data/outbox/outbox';
import { refusesChange } from '../network/consequences';
import type { Time } from '../records/time';
import { newUuid } from '../records/uuid';
import { PracticeController, type PracticeState } from './practice-controller';
import { beginPracticeSubmit, completePracticeSession } from './session-steps';

interface CountedState extends PracticeState {
  /** What the server has counted. */
  readonly result: unknown;
  /** The result is safe on this device: it counts later, or has by now. */
  readonly isLate: boolean;
  /** The server has refused it. */
  readonly submitFailed: boolean;
}

/** The controller of a practice that the server counts: once, whatever the line does at its end. */
export abstract class CountedPractice<
  State extends CountedState,
  K = void,
> extends PracticeController<State, K> {
  protected abstract get repository(): { readonly serverNow: () => Time };

  /** `ask` sends the answers under the key, by way of the outbox. Another try has the same key. */
  protected async submit<T>(ask: (key: string, hear: Hear<T>) => Promise<void>): Promise<void> {
    const { ref } = this;
    const session = beginPracticeSubmit(this.state.session, newUuid());
    const { submitKey, items } = session;
    if (session === this.state.session || submitKey === null) return;
    this.show({ session });
    const now = this.repository.serverNow();
    await ask(submitKey, (reply) => {
      if (!ref.alive) return;
      const { phase, items: shown } = this.state.session;
      if (phase === 'exited' || shown !== items) return; // the learner has gone on
      if (reply?.is === 'Err' && !refusesChange(reply.failure)) return this.fail(reply.failure);
      this.show({
        session: completePracticeSession(session, now),
        result: reply?.is === 'Ok' ? reply.value : null,
        isLate: this.state.isLate || reply === null,
        submitFailed: reply?.is === 'Err',
      });
    });
  }
}
