import { use, type ComponentType, type FunctionComponent } from 'react';

import { beginToWait } from './late-code';

/** The code of a screen did not arrive: no connection, mostly. */
export class ScreenNotLoaded extends Error {
  override readonly name = 'ScreenNotLoaded';

  constructor(
    cause: unknown,
    /** Lets the next attempt to show the screen load it again. */
    readonly forget: () => void,
  ) {
    super('The code of a screen could not be loaded.', { cause });
  }
}

export interface LazyScreen<P extends object> extends FunctionComponent<P> {
  /** Fetches the code ahead. The screen is then drawn at once, without a second attempt. */
  readonly load: () => Promise<unknown>;
}

/**
 * A screen whose code is loaded when it is first opened; until then the page before it stays, for a
 * moment. Not React's `lazy`, which keeps a failure for good.
 */
export function lazyScreen<P extends object>(load: () => Promise<ComponentType<P>>): LazyScreen<P> {
  let loading: Promise<ComponentType<P>> | null = null;
  const failed = (cause: unknown) => {
    throw new ScreenNotLoaded(cause, () => (loading = null));
  };
  const begin = () => (loading ??= readAtOnce(load().catch(failed)));
  function Screen(props: P) {
    const Loaded = use(begin());
    return <Loaded {...props} />;
  }
  return Object.assign(Screen, { load: begin });
}

/** React asks a promise for its value before it waits for it. */
function readAtOnce<T>(promise: Promise<T>): Promise<T> {
  beginToWait(promise);
  void promise.then(
    (value) => Object.assign(promise, { status: 'fulfilled', value }),
    () => {},
  );
  return promise;
}
