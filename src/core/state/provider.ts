import { keyLabel, keyText, type Key } from './key';
import type { Ref } from './ref';

/** Makes the value of a provider. `Control` is the type of the notifier behind it, if there is one. */
export interface Build<Value, K = void, Control = unknown> {
  (ref: Ref, key: K): Value;
  /** Only for the type checker. */
  readonly control?: Control;
}

/** What the members of a family have in common; any other provider has one of its own. */
export interface Definition {
  readonly name: string;
  /** Ends with its last watcher; otherwise it is kept as long as its container. */
  readonly auto: boolean;
  readonly build: Build<unknown, never>;
}

/** The name of a value. The value itself is in a container, and another one in each container. */
export interface Provider<Value, Control = unknown> {
  readonly definition: Definition;
  readonly key: Key;
  readonly id: string;
  readonly label: string;
  /** Only for the type checker. */
  readonly types?: { readonly value: Value; readonly control: Control };
}

interface Family<K extends Key, Value, Control = unknown> {
  (key: K): Provider<Value, Control>;
  readonly definition: Definition;
}

let made = 0;

/** A value that is made when first read, and again when something it watches has changed. */
export function provider<Value, Control = unknown>(
  name: string,
  build: Build<Value, void, Control>,
  options = { auto: false },
): Provider<Value, Control> {
  const definition = { name, build, auto: options.auto };
  return { definition, key: undefined, id: `${name}#${++made}`, label: name };
}

/** One provider for each key. */
export function family<K extends Key, Value, Control = unknown>(
  name: string,
  build: Build<Value, K, Control>,
  options = { auto: true },
): Family<K, Value, Control> {
  const definition = { name, build, auto: options.auto };
  const id = `${name}#${++made}`;
  const member = (key: K) => ({
    definition,
    key,
    id: id + keyText(key),
    label: name + keyLabel(key),
  });
  return Object.assign(member, { definition });
}

/** In one container, another build for a provider or for all members of a family. */
export type Override = readonly [Definition, Build<unknown, never>];

export function override<Value>(of: Provider<Value>, build: Build<Value>): Override;
export function override<K extends Key, Value>(
  of: Family<K, Value>,
  build: Build<Value, K>,
): Override;
export function override(
  of: { readonly definition: Definition },
  build: Build<unknown, never>,
): Override {
  return [of.definition, build];
}
