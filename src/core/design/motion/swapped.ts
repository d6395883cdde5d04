import { useState } from 'react';

interface Swapped {
  readonly current: string;
  /** What stood there before, to be shown on its way out; empty at first. */
  readonly previous: string;
}

export function useSwapped(text: string): Swapped {
  const [swapped, swap] = useState<Swapped>({ current: text, previous: '' });
  if (text === swapped.current) return swapped;
  const next = { current: text, previous: swapped.current };
  swap(next);
  return next;
}
