import { use } from 'react';

import { deviceClock } from '../platform/clock';
import type { Duration } from '../records/time';

/** So long nobody minds that the page before stays. */
const moment: Duration = 1000;

/** Done when the code that was wanted last is late, or there. */
let patience: Promise<unknown> = Promise.resolve();

/** Told when code is wanted. */
export function beginToWait(code: Promise<unknown>): void {
  const late = new Promise<void>((isLate) => deviceClock.after(moment, isLate));
  patience = Promise.race([late, code.catch(() => {})]);
}

/** Holds back what is shown in place of a screen, as long as its code may still come in time. */
export const useOnlyWhenLate = (): void => void use(patience);
