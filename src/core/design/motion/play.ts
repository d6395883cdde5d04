import type { Duration } from '../../records/time';
import { eachFrame } from './frames';

interface Run {
  readonly duration: Duration;
  /** Starts anew at its end, until it is stopped. */
  readonly repeats?: boolean;
  /** Gets the share of the time that has passed, from 0 to 1. */
  readonly draw: (progress: number) => void;
  /** Not called when it is stopped on its way. */
  readonly done?: () => void;
}

/** Runs an animation once. Returns the way to stop it. */
export function play({ duration, repeats = false, draw, done }: Run): () => void {
  return eachFrame((elapsed) => {
    const progress = elapsed / duration;
    draw(repeats ? progress % 1 : Math.min(1, progress));
    if (repeats || progress < 1) return true;
    done?.();
    return false;
  });
}
