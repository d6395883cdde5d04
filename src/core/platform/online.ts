import type { Duration, Time } from '../records/time';
import { controller, Notifier } from '../state/notifier';
import { provider } from '../state/provider';
import type { Ref } from '../state/ref';
import { clockProvider } from './clock';
import { networkClassProvider } from './connectivity';

interface Connection {
  /** False when the last exchange has not: a connection may lead nowhere, or to the sign-in page of a wifi. */
  readonly reachesServer: boolean;
  /** Goes up each time there is a connection again. */
  readonly times: number;
}

/** What alone fails each time, while all else is answered, is not tried again more often than this. */
const pause: Duration = 15_000;

class ConnectionController extends Notifier<Connection> {
  private beganAt: Time = -Infinity;
  private stopWaiting = () => {};

  build(): Connection {
    const { ref } = this;
    ref.listen(networkClassProvider, (network) => {
      if (network !== 'none') this.begin();
    });
    ref.onDispose(() => this.stopWaiting());
    return { reachesServer: true, times: 0 };
  }

  /** Told after each exchange with the server. */
  tell(reachesServer: boolean): void {
    if (reachesServer === this.state.reachesServer) return;
    this.state = { ...this.state, reachesServer };
    this.stopWaiting();
    const passed = Math.max(0, this.clock.now() - this.beganAt); // the clock may have been set back
    const left = Math.max(0, pause - passed);
    if (reachesServer) this.stopWaiting = this.clock.after(left, () => this.begin());
  }

  private begin(): void {
    this.stopWaiting();
    this.beganAt = this.clock.now();
    this.state = { reachesServer: true, times: this.state.times + 1 };
  }

  private get clock() {
    return this.ref.read(clockProvider);
  }
}

/** What the device and the exchanges with the server say of the connection. */
export const connectionProvider = provider(
  'connectionProvider',
  controller(() => new ConnectionController()),
);

/** Whether the server is out of reach, as far as anybody knows. One that takes its time is not. */
export const isOffline = provider(
  'isOffline',
  (ref) =>
    ref.watch(networkClassProvider) === 'none' || !ref.watch(connectionProvider).reachesServer,
);

export const timesOnline = ({ times }: Connection): number => times;

/** Whatever needs a connection is tried again each time there is one. */
export const whenOnline = (ref: Ref, run: () => void): void =>
  ref.listen(connectionProvider, run, timesOnline);
