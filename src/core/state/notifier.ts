import type { Build } from './provider';
import type { Ref } from './ref';

/**
 * A controller: one immutable state and the operations that change it as a whole. It lives as long
 * as its provider. `build` gives the first state, and runs again when something it watches changes;
 * fields of the class stay.
 */
export abstract class Notifier<State, K = void> {
  ref!: Ref;
  key!: K;

  abstract build(): State;

  get state(): State {
    return this.ref.state as State;
  }

  set state(next: State) {
    this.ref.set(next);
  }
}

/** A controller whose state is a record. */
export abstract class RecordController<
  State extends { copy(changes: never): unknown },
  K = void,
> extends Notifier<State, K> {
  protected change(changes: Parameters<State['copy']>[0]): void {
    this.state = this.state.copy(changes) as State;
  }
}

/** `provider('home', controller(() => new HomeController()))` holds the controller's state. */
export function controller<State, K, C extends Notifier<State, K>>(
  create: () => C & Notifier<State, K>,
): Build<State, K, C> {
  return (ref, key) => {
    const notifier = (ref.node.control ??= create()) as C;
    notifier.ref = ref;
    notifier.key = key;
    return notifier.build();
  };
}
