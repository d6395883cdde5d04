import type { Duration } from '../records/time';
import { family } from '../state/provider';
import { clockProvider } from './clock';

const touches = ['pointerdown', 'pointermove', 'wheel', 'keydown'];

/**
 * Whether somebody has touched the device or a key within this time. Who reads touches nothing for a
 * while; after that, nobody may be looking, and what moves by itself only costs the battery.
 */
export const touchedWithin = family<Duration, boolean>(
  'touchedWithin',
  (ref, patience) => {
    const clock = ref.watch(clockProvider);
    let last = clock.now();
    let isWaiting = false;
    const wait = (time: Duration) => {
      isWaiting = true;
      cancel = clock.after(time, () => {
        last = Math.min(last, clock.now()); // it may have been set back
        const left = last + patience - clock.now();
        if (left > 0) return wait(left);
        isWaiting = false;
        ref.set(false);
      });
    };
    let cancel = () => {};
    const touched = () => {
      last = clock.now();
      if (isWaiting) return;
      wait(patience);
      ref.set(true);
    };
    const stop = new AbortController();
    const options = { signal: stop.signal, capture: true, passive: true };
    for (const touch of touches) addEventListener(touch, touched, options);
    ref.onDispose(() => {
      stop.abort();
      cancel();
    });
    wait(patience);
    return true;
  },
  { auto: false },
);
