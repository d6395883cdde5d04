import { useEffect, useState } from 'react';

import type { Duration } from '../../records/time';
import { play } from './play';

/**
 * Runs from 0 to 1 when it is first shown, for what a canvas draws anew in each picture. With a
 * duration of zero it is at its end.
 */
export function useProgress(duration: Duration): number {
  const [progress, draw] = useState(0);
  useEffect(() => (duration > 0 ? play({ duration, draw }) : undefined), [duration]);
  return duration > 0 ? progress : 1;
}
