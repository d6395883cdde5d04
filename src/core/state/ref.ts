import type { Container } from './container';
import type { Graph } from './graph';
import type { Node } from './node';
import type { Definition, Provider } from './provider';

/**
 * What a build is given to reach other providers and its own value. It belongs to that one build:
 * once the value is built again, or has ended, `alive` is false and `set` does nothing.
 */
export class Ref {
  constructor(
    private readonly container: Container,
    private readonly graph: Graph,
    readonly node: Node,
  ) {}

  get alive(): boolean {
    return this.node.ref === this;
  }

  /** The value of another provider, or a part of it; when that changes, this one is built again. */
  watch<T, S = T>(of: Provider<T>, select?: (value: T) => S): S {
    const pick = (select ?? same) as (value: unknown) => unknown;
    const node = this.graph.node(of);
    if (!this.alive) return pick(node.get()) as S;
    this.graph.hold(node);
    node.watchers.add(this.node);
    const dependency = { node, version: node.version, select: pick, selected: unseen as unknown };
    this.node.dependencies.push(dependency);
    dependency.selected = pick(node.get());
    return dependency.selected as S;
  }

  /** Calls back at each change of another provider, until this build ends. */
  listen<T, S = T>(
    of: Provider<T>,
    told: (next: S, before: S) => void,
    select?: (value: T) => S,
  ): void {
    this.onDispose(this.container.listen(of, told, select));
  }

  onDispose(run: () => void): void {
    this.node.cleanups.push(run);
  }

  /** This provider's own value. */
  get state(): unknown {
    return this.node.value;
  }

  set(next: unknown): void {
    if (this.alive) this.graph.change(this.node, next);
  }

  read<T>(of: Provider<T>): T {
    return this.container.read(of);
  }

  control<C>(of: Provider<unknown, C>): C {
    return this.container.control(of);
  }

  invalidate(of: { readonly definition: Definition; readonly id?: string }): void {
    this.container.invalidate(of);
  }
}

/** Reaches providers from anywhere: a `Ref`, or what `useScope` gives. */
export type Scope = Pick<Ref, 'read' | 'control'>;

const same = (value: unknown) => value;
/** Equals no value, so that a selector that throws makes the watcher build again. */
const unseen = Symbol('unseen');
