import { RecordController } from './notifier';

/** What every form knows of itself, beside what is typed into it. */
interface FormState {
  readonly isSubmitting: boolean;
  /** The form has served its purpose; a new one comes with the next visit. Without it, it may be sent again. */
  readonly isDone?: boolean;
  /** Why it was not taken. */
  readonly failure: unknown;
  copy(changes: object): this;
}

type Answer<T> =
  | { readonly is: 'Ok'; readonly value: T }
  | { readonly is: 'Err'; readonly failure: unknown };

/** A form that is sent once, and is done or says why not. Its state is a record with these fields. */
export abstract class FormController<State extends FormState, K = void> extends RecordController<
  State,
  K
> {
  /** False while it is being sent, and after it has served its purpose. */
  protected get isOpen(): boolean {
    return !this.state.isSubmitting && !this.state.isDone;
  }

  /** `send` does all that has to go well. `ending` gives what else changes when it did. */
  protected async submitOnce<T>(
    send: () => Promise<Answer<T>>,
    ending: (value: T) => object = () => ({}),
  ): Promise<void> {
    const { ref } = this;
    if (!this.isOpen) return;
    this.state = this.state.copy({ isSubmitting: true, failure: null });
    const answer = await send();
    if (!ref.alive) return;
    const end =
      answer.is === 'Ok' ? { isDone: true, ...ending(answer.value) } : { failure: answer.failure };
    this.state = this.state.copy({ isSubmitting: false, ...end });
  }
}
