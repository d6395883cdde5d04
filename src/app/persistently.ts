import type { Clock } from '../core/platform/clock';
import { onConnectionChange } from '../core/platform/connectivity';
import { appLog } from '../core/platform/log';
import type { Duration } from '../core/records/time';

/** Tries until it works: again when the connection has changed, and after ever longer pauses. */
export async function persistently<T>(clock: Clock, attempt: () => Promise<T>): Promise<T> {
  for (let pause: Duration = 5000; ; pause *= 2) {
    try {
      return await attempt();
    } catch (error) {
      appLog.info(`Another try in ${pause / 1000} s or with another connection`, error);
      await newChance(clock, pause);
    }
  }
}

function newChance(clock: Clock, pause: Duration): Promise<void> {
  return new Promise((resolve) => {
    const stopWaiting = clock.after(pause, end);
    const stopListening = onConnectionChange(end);
    function end() {
      stopWaiting();
      stopListening();
      resolve();
    }
  });
}
