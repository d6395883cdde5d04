import { use } from 'react';

/** So long nobody minds that the page before stays (ms). */
const moment = 1000;

/** Done when the code that was wanted last is late. */
let lateness = Promise.resolve();

/** Told when code is wanted. */
export function beginToWait(): void {
  lateness = new Promise((late) => setTimeout(late, moment));
}

/** Holds back what is shown in place of a screen, as long as its code may still come in time. */
export const useOnlyWhenLate = (): void => use(lateness);
