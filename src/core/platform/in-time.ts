import type { Duration } from '../records/time';
import type { Clock } from './clock';

/** How long a learner waits for news before going on with what is on the device. */
const patience: Duration = 2000;

/** Null when it takes too long. It goes on all the same. */
export function inTime<T>(clock: Clock, work: Promise<T>): Promise<T | null> {
  return new Promise((resolve, reject) => {
    const stopWaiting = clock.after(patience, () => resolve(null));
    void work.then(resolve, reject).finally(stopWaiting);
  });
}
