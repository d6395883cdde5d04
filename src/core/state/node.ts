import type { Provider } from './provider';
import type { Ref } from './ref';

/** Something a build has watched, as it was then. */
interface Dependency {
  readonly node: Node;
  readonly version: number;
  readonly select: (value: unknown) => unknown;
  readonly selected: unknown;
}

/** A provider in one container: its value and everything that hangs on it. */
export class Node {
  value: unknown = undefined;
  /** Of its last build. */
  failure: { readonly cause: unknown } | null = null;
  /** The notifier behind the value. It lives on while its value is built again. */
  control: unknown = null;

  /** `unsure`: something further up has changed, which may or may not matter here. */
  state: 'fresh' | 'unsure' | 'stale' = 'stale';
  /** Goes up with every change of the value. */
  version = 0;
  /** The version that the listeners have heard of. */
  told = 0;
  /** What the build in force was given. */
  ref: Ref | null = null;
  building = false;

  dependencies: Dependency[] = [];
  cleanups: (() => void)[] = [];
  readonly watchers = new Set<Node>();
  readonly listeners = new Set<() => void>();
  wasWatched = false;
  leaving: ReturnType<typeof setTimeout> | null = null;

  constructor(readonly provider: Provider<unknown>) {}

  /** The next build begins as if there had been none before. */
  forget(): void {
    this.value = undefined;
    this.control = null;
    this.version++;
  }

  get isWatched(): boolean {
    return this.watchers.size > 0 || this.listeners.size > 0;
  }

  get isIdle(): boolean {
    return this.provider.definition.auto && !this.isWatched;
  }

  get(): unknown {
    if (this.failure) throw this.failure.cause;
    return this.value;
  }
}
