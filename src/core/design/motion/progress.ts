import { useEffect, useRef, useState } from 'react';

import type { Duration } from '../../records/time';
import { usePageShown } from '../../router/context';
import { play } from './play';

/**
 * Runs from 0 to 1 when it is first shown, for what a canvas draws anew in each picture. It rests while
 * its page is covered. With a duration of zero it is at its end.
 */
export function useProgress(duration: Duration): number {
  const isShown = usePageShown();
  const reached = useRef(0);
  const [progress, draw] = useState(0);
  useEffect(() => {
    const from = reached.current;
    if (!isShown || duration === 0 || from === 1) return undefined;
    return play({
      duration: duration * (1 - from),
      draw(share) {
        reached.current = from + (1 - from) * share;
        draw(reached.current);
      },
    });
  }, [duration, isShown]);
  return duration > 0 ? progress : 1;
}
