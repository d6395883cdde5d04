import { provider } from '../state/provider';

/** Runs one after another what must not run at the same time, in whatever window it began. */
export type TakeTurn = <T>(name: string, run: () => Promise<T>) => Promise<T>;

/** By the browser's own locks, which end with their window. */
const takeTurnAmongWindows: TakeTurn = (name, run) =>
  navigator.locks.request(`velunkora.${name}`, run) as ReturnType<typeof run>;

/** For a place without other windows. */
export function turnsOfOneWindow(): TakeTurn {
  const last = new Map<string, Promise<unknown>>();
  return (name, run) => {
    const turn = (last.get(name) ?? Promise.resolve()).then(run, run);
    last.set(name, turn);
    return turn;
  };
}

export const takeTurnProvider = provider<TakeTurn>('takeTurnProvider', () =>
  typeof navigator !== 'undefined' && navigator.locks ? takeTurnAmongWindows : turnsOfOneWindow(),
);
