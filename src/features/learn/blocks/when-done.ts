import { useEffect, useEffectEvent } from 'react';

/** Tells once that an exercise is done, and again after it was begun anew. */
export function useWhenDone(isDone: boolean, onDone: () => void): void {
  const tell = useEffectEvent(onDone);
  useEffect(() => {
    if (isDone) tell();
  }, [isDone]);
}
