import { use, type ComponentType, type FunctionComponent } from 'react';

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

/**
 * A screen whose code is loaded when it is first opened; until then the page before it stays. Not
 * React's `lazy`, which keeps a failure for good.
 */
export function lazyScreen<P extends object>(
  load: () => Promise<ComponentType<P>>,
): FunctionComponent<P> {
  let screen: Promise<ComponentType<P>> | null = null;
  const failed = (cause: unknown) => {
    throw new ScreenNotLoaded(cause, () => (screen = null));
  };
  return function LazyScreen(props: P) {
    const Screen = use((screen ??= load().catch(failed)));
    return <Screen {...props} />;
  };
}
