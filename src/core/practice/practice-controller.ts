import type { ApiFailure } from '../network/failure';
import { whenOnline } from '../platform/online';
import { RecordController } from '../state/notifier';
import type { PracticeSessionState } from './practice-session';
import { withPracticeFailure } from './practice-status';
import { dismissPracticeStatus } from './session-steps';

export interface PracticeState {
  readonly session: PracticeSessionState;
  copy(changes: never): unknown;
}

/** The controller of a practice, whose state holds the session. */
export abstract class PracticeController<
  State extends PracticeState,
  K = void,
> extends RecordController<State, K> {
  build(): State {
    whenOnline(this.ref, () => this.backOnline());
    return this.initialState();
  }

  protected abstract initialState(): State;

  /**
   * What the missing connection has stopped goes on. By itself only the notice goes: what is typed may be
   * half done, and nothing is sent that the learner has not asked for.
   */
  protected backOnline(): void {
    if (this.state.session.failure?.is === 'network') this.dismiss();
  }

  dismiss(): void {
    this.show({ session: dismissPracticeStatus(this.state.session) });
  }

  protected fail(failure: ApiFailure): void {
    this.show({ session: withPracticeFailure(this.state.session, failure) });
  }

  /** As `change`, for what all practices have. */
  protected show(changes: object): void {
    this.change(changes as Parameters<State['copy']>[0]);
  }
}
