import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useSyncExternalStore,
  type ReactNode,
} from 'react';

import { Container, type Provider } from './container';
import { sameValue } from './equals';

const Scope = createContext<Container | null>(null);
export const ProviderScope = ({
  container,
  children,
}: {
  container: Container;
  children: ReactNode;
}) => <Scope value={container}>{children}</Scope>;

export function useScope(): Container {
  const scope = useContext(Scope);
  if (!scope) throw new Error('No provider scope above this component.');
  return scope;
}
/** The value, or the selected part of it; renders again only when that part changes by value. */
export function useWatch<T, S = T>(of: Provider<T>, select?: (value: T) => S): S {
  const scope = useScope(),
    last = useRef<{ value: S }>(null);
  const subscribe = useCallback((told: () => void) => scope.subscribe(of, told), [scope, of.id]);
  return useSyncExternalStore(subscribe, () => {
    const value = scope.read(of),
      next = (select ? select(value) : value) as S;
    if (!last.current || !sameValue(last.current.value, next)) last.current = { value: next };
    return last.current.value;
  });
}
/** State and controller of a notifier provider. */
export const useNotifier = <T, C>(of: Provider<T, C>): [T, C] => [
  useWatch(of),
  useScope().control(of),
];
/** Runs told after a change, without rendering. */
export function useListen<T, S = T>(
  of: Provider<T>,
  told: (next: S, before: S) => void,
  select?: (value: T) => S,
): void {
  const scope = useScope(),
    { id } = of,
    run = useEffectEvent(told),
    pick = useEffectEvent(select ?? ((value: T) => value as never));
  useEffect(
    () =>
      scope.listen<T, S>(
        of,
        (next, before) => run(next, before),
        (value) => pick(value),
      ),
    [scope, id],
  );
}
