import { Graph, type Observer } from './graph';
import type { Definition, Override, Provider } from './provider';
import { Ref } from './ref';

/** Holds the values of all providers. The application has one; a test makes its own. */
export class Container {
  private readonly graph: Graph;

  constructor(overrides: readonly Override[] = [], observers: readonly Observer[] = []) {
    this.graph = new Graph(overrides, observers, (node) => new Ref(this, this.graph, node));
  }

  read<T>(of: Provider<T>): T {
    const node = this.graph.node(of);
    this.graph.release(node);
    return node.get() as T;
  }

  /** The notifier behind a provider. */
  control<C>(of: Provider<unknown, C>): C {
    this.read(of);
    return this.graph.node(of).control as C;
  }

  /** Calls back after each change. Keeps the provider alive until the returned function is called. */
  subscribe(of: Provider<unknown>, told: () => void): () => void {
    const node = this.graph.node(of);
    this.graph.hold(node);
    if (node.listeners.size === 0) node.told = node.version;
    const listener = () => told();
    node.listeners.add(listener);
    return () => {
      if (node.listeners.delete(listener)) this.graph.release(node);
    };
  }

  /** As `subscribe`, but only when the value, or the selected part of it, differs from before. */
  listen<T, S = T>(
    of: Provider<T>,
    told: (next: S, before: S) => void,
    select: (value: T) => S = (value) => value as never,
  ): () => void {
    let last = select(this.read(of));
    return this.subscribe(of, () => {
      const before = last;
      last = select(this.read(of));
      if (!this.graph.isSame(before, last)) told(last, before);
    });
  }

  /** Builds a provider, or the members of a family, again: watched ones soon, others when read. */
  invalidate(of: { readonly definition: Definition; readonly id?: string }): void {
    this.graph.invalidate(of);
  }

  /** Builds again what has failed: a provider that is kept would else fail for good. */
  mend(): void {
    this.graph.mend();
  }

  dispose(): void {
    this.graph.dispose();
  }
}
