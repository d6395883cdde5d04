import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
  useSyncExternalStore,
  type ReactNode,
} from 'react';

import { deepEquals } from '../records/equality';
import type { Container } from './container';
import type { Provider } from './provider';

const Scope = createContext<Container | null>(null);

export function ProviderScope({
  container,
  children,
}: {
  container: Container;
  children: ReactNode;
}) {
  return <Scope value={container}>{children}</Scope>;
}

export function useScope(): Container {
  const container = useContext(Scope);
  if (!container) throw new Error('No provider scope above this component.');
  return container;
}

/** The value, or a part of it. Renders again only when that differs by value. */
export function useWatch<T, S = T>(of: Provider<T>, select?: (value: T) => S): S {
  const container = useScope();
  const last = useRef<{ readonly value: S } | null>(null);
  return useSyncExternalStore(useSubscribe(of), () => {
    const value = container.read(of);
    const next = (select ? select(value) : value) as S;
    if (!last.current || !deepEquals(last.current.value, next)) last.current = { value: next };
    return last.current.value;
  });
}

/** The state of a controller, and the controller. */
export function useNotifier<T, C>(of: Provider<T, C>): [state: T, controller: C] {
  const container = useScope();
  // Watched as well: while a slow page is drawn, an auto provider may end and begin anew.
  const control = useSyncExternalStore(useSubscribe(of), () => container.control(of));
  return [useWatch(of), control];
}

/** Calls back after each change, without rendering. */
export function useListen<T, S = T>(
  of: Provider<T>,
  told: (next: S, before: S) => void,
  select: (value: T) => S = (value) => value as never,
): void {
  const container = useScope();
  const latest = useLatest(of);
  const tell = useEffectEvent(told);
  const pick = useEffectEvent(select);
  useEffect(
    () =>
      container.listen<T, S>(
        latest,
        (next, before) => tell(next, before),
        (value) => pick(value),
      ),
    [container, latest],
  );
}

function useSubscribe(of: Provider<unknown>): (told: () => void) => () => void {
  const container = useScope();
  const latest = useLatest(of);
  return useCallback((told) => container.subscribe(latest, told), [container, latest]);
}

/** A family makes a new object at each call; this one stays the same as long as the member does. */
function useLatest<T>(of: Provider<T>): Provider<T> {
  const [kept, keep] = useState(of);
  if (kept.id === of.id) return kept;
  keep(of);
  return of;
}
