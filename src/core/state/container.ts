import { keyLabel, keyText, sameValue, type Key } from './equals';

/** The state of an asynchronous provider; an earlier value or failure stays readable while it loads again. */
export type Async<T> =
  | {
      readonly status: 'loading';
      readonly refreshing: boolean;
      readonly value?: T;
      readonly error?: unknown;
    }
  | { readonly status: 'data'; readonly value: T; readonly error?: undefined }
  | { readonly status: 'error'; readonly error: unknown; readonly value?: T };

/** How a value is built; C is the type of the controller behind it, where there is one. */
export interface Build<T, K = void, C = unknown> {
  (ref: Ref, key: K): T;
  readonly controller?: C;
}
interface Def {
  readonly name: string;
  readonly auto: boolean;
  readonly build: Build<unknown, never>;
}
export interface Provider<T, C = unknown> {
  readonly def: Def;
  readonly key: Key;
  readonly id: string;
  readonly label: string;
  readonly types?: { readonly value: T; readonly controller: C };
}
export interface Family<K extends Key, T, C = unknown> {
  (key: K): Provider<T, C>;
  readonly def: Def;
  readonly key?: K;
}
export interface Observer {
  failed(provider: Provider<unknown>, error: unknown): void;
}
export type Override = readonly [Def, Build<unknown, never>];
type Select<T, S> = (value: T) => S;

let serial = 0;

/** A provider kept for the life of its container, or with auto until its last watcher leaves. */
export function provider<T, C = unknown>(
  name: string,
  build: Build<T, void, C>,
  options = { auto: false },
): Provider<T, C> {
  return {
    def: { name, build, auto: options.auto },
    key: undefined,
    id: `${name}#${++serial}`,
    label: name,
  };
}
/** One provider per key, each auto-disposed; equal keys, also equal records, name the same member. */
export function family<K extends Key, T, C = unknown>(
  name: string,
  build: Build<T, K, C>,
  options = { auto: true },
): Family<K, T, C> {
  const def = { name, build, auto: options.auto },
    id = `${name}#${++serial}`;
  return Object.assign(
    (key: K) => ({ def, key, id: id + keyText(key), label: name + keyLabel(key) }),
    { def },
  );
}
/** Has one container build a provider, or every member of a family, in another way. */
export function override<T>(of: Provider<T>, build: Build<T>): Override;
export function override<K extends Key, T>(of: Family<K, T>, build: Build<T, K>): Override;
export function override(of: { readonly def: Def }, build: Build<unknown, never>): Override {
  return [of.def, build];
}

/** Makes a build of a promise into one of loading, data and error states. */
export const later =
  <T, K = void>(build: Build<T | Promise<T>, K>): Build<Async<T>, K> =>
  (ref, key) => {
    const { value: had, error: problem } = (ref.state ?? {}) as Partial<Async<T>>;
    new Promise<T>((done) => done(build(ref, key))).then(
      (value) => ref.set({ status: 'data', value }),
      (error) => {
        if (ref.alive) ref.failed(error);
        ref.set({ status: 'error', error, value: had });
      },
    );
    return { status: 'loading', refreshing: ref.refreshing, value: had, error: problem };
  };
/** Picks what to show: a refresh goes on showing the earlier content or failure, a load for new inputs shows loading. */
export function show<T, R>(
  now: Async<T>,
  as: { data(value: T): R; error(error: unknown): R; loading(): R },
): R {
  if (now.status === 'data') return as.data(now.value);
  if (now.status === 'loading' && !now.refreshing) return as.loading();
  return now.error !== undefined
    ? as.error(now.error)
    : now.value !== undefined
      ? as.data(now.value)
      : as.loading();
}

/** A controller over an immutable state. It lives as long as its provider; build runs again when a watched one changes. */
export abstract class Notifier<S, K = void> {
  ref!: Ref;
  key!: K;
  abstract build(): S;
  get state(): S {
    return this.ref.state as S;
  }
  set state(next: S) {
    this.ref.set(next);
  }
}
export abstract class AsyncNotifier<T, K = void> extends Notifier<Async<T>, K> {
  abstract load(): T | Promise<T>;
  get value(): T | undefined {
    return this.state.value;
  }
  set value(next: T) {
    this.state = { status: 'data', value: next };
  }
  build(): Async<T> {
    return later<T>(() => this.load())(this.ref);
  }
}
export function controller<C extends Notifier<any, any>>(
  create: () => C,
): Build<C['state'], C['key'], C> {
  return (ref, key) => Object.assign((ref.node.controller ??= create()), { ref, key }).build();
}

const FRESH = 0,
  CHECK = 1,
  STALE = 2;
/** An auto provider that was read but not yet watched waits this long (ms): a screen watches only after it has rendered. */
const LEASE = 1000;

class Node {
  value: unknown;
  error?: { readonly cause: unknown };
  controller?: any;
  ref?: Ref;
  stale = STALE;
  version = 0;
  told = 0;
  building = false;
  refreshing = false;
  watched = false;
  leaving?: ReturnType<typeof setTimeout>;
  edges: {
    readonly node: Node;
    readonly version: number;
    readonly select: Select<any, unknown>;
    readonly seen: unknown;
  }[] = [];
  cleanups: (() => void)[] = [];
  readonly watchers = new Set<Node>();
  readonly listeners = new Set<() => void>();
  constructor(readonly provider: Provider<unknown>) {}
  get idle() {
    return this.provider.def.auto && !this.watchers.size && !this.listeners.size;
  }
  get() {
    if (this.error) throw this.error.cause;
    return this.value;
  }
}
const same = <T>(value: T) => value;
const UNSEEN = Symbol();

/** What a build is given. It belongs to that one build: afterwards alive is false and set does nothing. */
export class Ref {
  constructor(
    private readonly scope: Container,
    readonly node: Node,
  ) {}
  get alive(): boolean {
    return this.node.ref === this;
  }
  get refreshing(): boolean {
    return this.node.refreshing;
  }
  get state(): unknown {
    return this.node.value;
  }
  set(next: unknown): void {
    if (this.alive) this.scope.change(this.node, next);
  }
  failed(error: unknown): void {
    this.scope.report(this.node, error);
  }
  onDispose(run: () => void): void {
    this.node.cleanups.push(run);
  }
  watch<T, S = T>(of: Provider<T>, select: Select<T, S> = same as never): S {
    const node = this.scope.fresh(of);
    if (this.alive) {
      this.scope.retain(node).watchers.add(this.node);
      const edge = { node, version: node.version, select, seen: UNSEEN as unknown };
      this.node.edges.push(edge);
      edge.seen = select(node.get() as T);
      return edge.seen as S;
    }
    return select(node.get() as T);
  }
  listen<T, S = T>(
    of: Provider<T>,
    told: (next: S, before: S) => void,
    select?: Select<T, S>,
  ): void {
    this.onDispose(this.scope.listen(of, told, select));
  }
  read<T>(of: Provider<T>): T {
    return this.scope.read(of);
  }
  control<C>(of: Provider<unknown, C>): C {
    return this.scope.control(of);
  }
  settled<T>(of: Provider<Async<T>>): Promise<T> {
    return this.scope.settled(of);
  }
  invalidate(of: { readonly def: Def; readonly id?: string }): void {
    this.scope.invalidate(of);
  }
}

export class Container {
  private readonly nodes = new Map<string, Node>();
  private readonly changed = new Set<Node>();
  private readonly overrides: ReadonlyMap<Def, Build<unknown, never>>;
  private flushing = false;
  constructor(
    overrides: readonly Override[] = [],
    private readonly observers: readonly Observer[] = [],
  ) {
    this.overrides = new Map(overrides);
  }

  read<T>(of: Provider<T>): T {
    return this.release(this.fresh(of)).get() as T;
  }
  /** The controller behind a provider. */
  control<C>(of: Provider<unknown, C>): C {
    this.read(of);
    return this.fresh(of).controller as C;
  }
  refresh<T>(of: Provider<T>): T {
    this.invalidate(of);
    return this.read(of);
  }
  /** Drops the value of a provider, or of a family's members; watched ones are built again in this turn, keeping what they show. */
  invalidate(of: { readonly def: Def; readonly id?: string }): void {
    for (const node of of.id
      ? [this.nodes.get(of.id)]
      : [...this.nodes.values()].filter((node) => node.provider.def === of.def)) {
      if (!node) continue;
      node.stale = STALE;
      node.refreshing = true;
      this.mark(node);
    }
    queueMicrotask(() => this.flush()); // not at once: the caller may be inside the loop of an event source
  }
  /** Calls back after each change; keeps the provider alive until the returned function is called. */
  subscribe(of: Provider<unknown>, told: () => void): () => void {
    const node = this.retain(this.fresh(of));
    if (!node.listeners.size) node.told = node.version;
    const listener = () => told();
    node.listeners.add(listener);
    return () => {
      if (node.listeners.delete(listener)) this.release(node);
    };
  }
  listen<T, S = T>(
    of: Provider<T>,
    told: (next: S, before: S) => void,
    select: Select<T, S> = same as never,
  ): () => void {
    let last = select(this.read(of));
    return this.subscribe(of, () => {
      const next = select(this.read(of)),
        before = last;
      if (!sameValue(next, before)) told((last = next), before);
    });
  }
  /** The next value of an asynchronous provider, or its failure. */
  settled<T>(of: Provider<Async<T>>): Promise<T> {
    return new Promise((resolve, reject) => {
      const check = () => {
        const now = this.read(of);
        if (now.status !== 'loading') {
          stop();
          now.status === 'data' ? resolve(now.value) : reject(now.error);
        }
      };
      const stop = this.subscribe(of, check);
      check();
    });
  }
  dispose(): void {
    for (const node of [...this.nodes.values()].reverse()) this.drop(node);
  }

  /** @internal From here on: used by Ref only. */
  fresh(of: Provider<unknown>): Node {
    let node = this.nodes.get(of.id);
    if (!node) this.nodes.set(of.id, (node = new Node(of)));
    this.update(node);
    return node;
  }
  retain(node: Node): Node {
    clearTimeout(node.leaving);
    node.leaving = undefined;
    node.watched = true;
    return node;
  }
  change(node: Node, next: unknown): void {
    if (!node.error && sameValue(node.value, next)) return;
    node.error = undefined;
    node.value = next;
    node.version++;
    if (!node.building) {
      this.mark(node);
      this.flush();
    }
  }
  report(node: Node, error: unknown): void {
    for (const observer of this.observers) observer.failed(node.provider, error);
  }

  private moved(node: Node): boolean {
    return (
      node.stale === STALE ||
      node.edges.some(({ node: of, version, select, seen }) => {
        this.update(of);
        if (of.version === version) return false;
        try {
          return !sameValue(select(of.get()), seen);
        } catch {
          return true;
        }
      })
    );
  }
  private update(node: Node): void {
    if (node.stale === FRESH) return;
    if (node.building) throw new Error(`Provider "${node.provider.label}" needs itself.`);
    if (!this.moved(node)) {
      node.stale = FRESH;
      return;
    }
    this.clean(node);
    node.building = true;
    const { def, key } = node.provider,
      ref = (node.ref = new Ref(this, node));
    try {
      this.change(node, (this.overrides.get(def) ?? def.build)(ref, key as never));
    } catch (cause) {
      node.error = { cause };
      node.version++;
      this.report(node, cause);
    }
    node.building = node.refreshing = false;
    node.stale = FRESH;
  }
  private mark(node: Node): void {
    this.changed.add(node);
    for (const watcher of node.watchers)
      if (watcher.stale === FRESH) {
        watcher.stale = CHECK;
        this.mark(watcher);
      }
  }
  /** Rebuilds what is listened to and tells it; what nobody listens to ends now and is built when next read. */
  private flush(): void {
    if (this.flushing) return;
    this.flushing = true;
    try {
      for (const node of this.changed) {
        this.changed.delete(node);
        if (node.listeners.size) this.update(node);
        else if (node.stale !== FRESH) {
          if (this.moved(node)) {
            this.clean(node);
            node.stale = STALE;
          } else node.stale = FRESH;
        }
        if (node.version === node.told) continue;
        node.told = node.version;
        for (const told of [...node.listeners]) this.attempt(node, told);
      }
    } finally {
      this.flushing = false;
    }
  }
  private attempt(node: Node, run: () => void): void {
    try {
      run();
    } catch (error) {
      this.report(node, error);
    }
  }
  private clean(node: Node): void {
    const { cleanups, edges } = node;
    node.ref = undefined;
    node.cleanups = [];
    node.edges = [];
    for (const run of cleanups) this.attempt(node, run);
    for (const { node: of } of edges) {
      of.watchers.delete(node);
      this.release(of);
    }
  }
  private release(node: Node): Node {
    if (node.idle)
      node.leaving ??= setTimeout(
        () => {
          node.leaving = undefined;
          if (node.idle) this.drop(node);
        },
        node.watched ? 0 : LEASE,
      );
    return node;
  }
  private drop(node: Node): void {
    this.clean(node);
    clearTimeout(node.leaving);
    if (this.nodes.get(node.provider.id) === node) this.nodes.delete(node.provider.id);
  }
}
