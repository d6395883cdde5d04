import type { Duration } from '../records/time';
import type { Ref } from '../state/ref';
import { clockProvider } from './clock';
import { onPause } from './lifecycle';

/**
 * Work that waits until the learner rests: a search, a draft, a setting. Only the last one asked for is
 * done. Nothing is lost: it is done at once when the page is left or the application put aside.
 */
export interface Delayed {
  /** Takes the place of what is still waiting. */
  schedule(work: () => unknown): void;
  /** Does now what is waiting; gives what that gives. */
  flush(): unknown;
  cancel(): void;
}

/** Made by the build of a controller, whose end is when the page is left. */
export function delayed(
  ref: Ref,
  delay: Duration,
  { whenLeft = 'run' }: { readonly whenLeft?: 'run' | 'drop' } = {},
): Delayed {
  const clock = ref.watch(clockProvider);
  let waiting: (() => unknown) | null = null;
  let stopWaiting = () => {};

  const cancel = () => {
    stopWaiting();
    waiting = null;
  };
  const flush = () => {
    const work = waiting;
    cancel();
    return work?.();
  };
  const schedule = (work: () => unknown) => {
    cancel();
    waiting = work;
    stopWaiting = clock.after(delay, flush);
  };
  const leave = whenLeft === 'run' ? flush : cancel;
  ref.onDispose(leave);
  if (whenLeft === 'run' && typeof document !== 'undefined') ref.onDispose(onPause(flush));
  return { schedule, flush, cancel };
}
