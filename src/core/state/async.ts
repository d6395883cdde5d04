import type { Build } from './provider';

/** The value of a provider that takes its time. What was there before stays readable while it loads. */
export type Async<T> =
  | {
      readonly status: 'loading';
      readonly refreshing: boolean;
      readonly value?: T | undefined;
      readonly error?: unknown;
    }
  | { readonly status: 'data'; readonly value: T; readonly error?: undefined }
  | { readonly status: 'error'; readonly error: unknown; readonly value?: T | undefined };

/** `provider('tags', later(async (ref) => …))` holds an `Async` of what the promise gives. */
export function later<T, K = void>(build: Build<T | Promise<T>, K>): Build<Async<T>, K> {
  return (ref, key) => {
    const { value, error } = (ref.state ?? {}) as Partial<Async<T>>;
    new Promise<T>((resolve) => resolve(build(ref, key))).then(
      (loaded) => ref.set({ status: 'data', value: loaded }),
      (cause: unknown) => {
        ref.failed(cause);
        ref.set({ status: 'error', error: cause, value });
      },
    );
    return { status: 'loading', refreshing: ref.refreshing, value, error };
  };
}

/** Draws what is known: a refresh goes on showing the earlier content, new inputs show loading. */
export function show<T, R>(
  now: Async<T>,
  as: { data(value: T): R; error(error: unknown): R; loading(): R },
): R {
  if (now.status === 'data') return as.data(now.value);
  if (now.status === 'loading' && !now.refreshing) return as.loading();
  if (now.error !== undefined) return as.error(now.error);
  return now.value === undefined ? as.loading() : as.data(now.value);
}
