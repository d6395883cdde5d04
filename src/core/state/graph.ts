import { deepEquals } from '../records/equality';
import { Node } from './node';
import type { Build, Definition, Override, Provider } from './provider';
import type { Ref } from './ref';

/** Hears of every build that fails. */
export interface Observer {
  failed(provider: Provider<unknown>, error: unknown): void;
}

interface Comparison {
  readonly before: unknown;
  readonly next: unknown;
  readonly isSame: boolean;
}

/**
 * How long (ms) an auto provider waits that was read and not yet watched. A screen only watches after it has
 * been drawn, and what it then begins would be lost with a controller that has ended: slow phones need long.
 */
const patience = 10_000;

/**
 * Keeps the values and who watches whom.
 *
 * A change marks everything below it as unsure and builds nothing. Then whatever is listened to is
 * brought up to date, and asks the same of what it watches; so each value is built at most once for
 * a change, and never from a mixture of old and new.
 */
export class Graph {
  private readonly nodes = new Map<string, Node>();
  private readonly touched = new Set<Node>();
  private readonly overrides: ReadonlyMap<Definition, Build<unknown, never>>;
  private flushing = false;
  private compared: Comparison = { before: null, next: null, isSame: true };

  constructor(
    overrides: readonly Override[],
    private readonly observers: readonly Observer[],
    private readonly refFor: (node: Node) => Ref,
  ) {
    this.overrides = new Map(overrides);
  }

  /** The up-to-date node of a provider. */
  node(of: Provider<unknown>): Node {
    let node = this.nodes.get(of.id);
    if (!node) this.nodes.set(of.id, (node = new Node(of)));
    this.update(node);
    return node;
  }

  change(node: Node, next: unknown): void {
    if (!node.failure && this.isSame(node.value, next)) return;
    node.failure = null;
    node.value = next;
    node.version++;
    if (node.building) return;
    this.touch(node);
    this.flush();
  }

  /** Equality by content. All listeners of a state ask about the same two values: one look does for all. */
  isSame(before: unknown, next: unknown): boolean {
    if (before === next) return true;
    const { compared } = this;
    if (compared.before !== before || compared.next !== next) {
      this.compared = { before, next, isSame: deepEquals(before, next) };
    }
    return this.compared.isSame;
  }

  invalidate(of: { readonly definition: Definition; readonly id?: string }): void {
    for (const node of this.nodes.values()) {
      if (of.id ? node.provider.id !== of.id : node.provider.definition !== of.definition) continue;
      node.state = 'stale';
      this.touch(node);
    }
    // Not at once: the caller may be an event source in the middle of telling its listeners.
    queueMicrotask(() => this.flush());
  }

  /** Builds again all that has failed, with everything that failed because of it. */
  mend(): void {
    for (const node of this.nodes.values()) if (node.failure) this.invalidate(node.provider);
  }

  report(node: Node, error: unknown): void {
    for (const observer of this.observers) observer.failed(node.provider, error);
  }

  /** Call before adding a watcher or listener. */
  hold(node: Node): void {
    if (node.leaving) clearTimeout(node.leaving);
    node.leaving = null;
    node.wasWatched = true;
  }

  /** Call after a read, and after a watcher or listener has gone. */
  release(node: Node): void {
    if (!node.isIdle || node.leaving) return;
    const leave = () => {
      node.leaving = null;
      if (node.isIdle) this.drop(node);
    };
    node.leaving = setTimeout(leave, node.wasWatched ? 0 : patience);
  }

  dispose(): void {
    for (const node of [...this.nodes.values()].reverse()) this.drop(node);
  }

  private update(node: Node): void {
    if (node.state === 'fresh') return;
    if (node.building) throw new Error(`Provider "${node.provider.label}" needs itself.`);
    if (this.mustBuild(node)) this.build(node);
    node.state = 'fresh';
  }

  private mustBuild(node: Node): boolean {
    if (node.state === 'stale') return true;
    return node.dependencies.some(({ node: of, version, select, selected }) => {
      this.update(of);
      if (of.version === version) return false;
      try {
        return !deepEquals(select(of.get()), selected);
      } catch {
        return true;
      }
    });
  }

  private build(node: Node): void {
    this.end(node);
    const { definition, key } = node.provider;
    const build = this.overrides.get(definition) ?? definition.build;
    node.ref = this.refFor(node);
    node.building = true;
    try {
      this.change(node, build(node.ref, key as never));
    } catch (cause) {
      node.failure = { cause };
      node.version++;
      this.report(node, cause);
    }
    node.building = false;
  }

  private touch(node: Node): void {
    this.touched.add(node);
    for (const watcher of node.watchers) {
      if (watcher.state !== 'fresh') continue;
      watcher.state = 'unsure';
      this.touch(watcher);
    }
  }

  private flush(): void {
    if (this.flushing) return;
    this.flushing = true;
    try {
      // Listeners may change more; a set hands out what is added while it is walked.
      for (const node of this.touched) {
        this.touched.delete(node);
        if (node.listeners.size > 0) this.update(node);
        else this.endIfOutdated(node);
        this.tell(node);
      }
    } finally {
      this.flushing = false;
    }
  }

  /** What nobody listens to ends now, not when it is next read: a socket must close at sign-out. */
  private endIfOutdated(node: Node): void {
    if (node.state === 'fresh') return;
    const outdated = this.mustBuild(node);
    if (outdated) this.end(node);
    node.state = outdated ? 'stale' : 'fresh';
  }

  private tell(node: Node): void {
    if (node.version === node.told) return;
    node.told = node.version;
    for (const listener of Array.from(node.listeners)) {
      if (node.listeners.has(listener)) this.attempt(node, listener);
    }
  }

  private end(node: Node): void {
    const { cleanups, dependencies } = node;
    node.ref = null;
    node.cleanups = [];
    node.dependencies = [];
    for (const cleanup of cleanups) this.attempt(node, cleanup);
    for (const { node: of } of dependencies) {
      of.watchers.delete(node);
      this.release(of);
    }
  }

  private attempt(node: Node, run: () => void): void {
    try {
      run();
    } catch (error) {
      this.report(node, error);
    }
  }

  private drop(node: Node): void {
    this.end(node);
    if (node.leaving) clearTimeout(node.leaving);
    if (this.nodes.get(node.provider.id) === node) this.nodes.delete(node.provider.id);
  }
}
