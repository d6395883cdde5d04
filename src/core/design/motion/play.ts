import type { Duration } from '../../records/time';
import { eachFrame } from './frames';

interface Run {
  readonly duration: Duration;
  /** Gets the share of the time that has passed, from 0 to 1. */
  readonly draw: (progress: number) => void;
  /** Not called when it is stopped on its way. */
  readonly done?: () => void;
}

/** Runs an animation once. Returns the way to stop it. */
export function play({ duration, draw, done }: Run): () => void {
  return eachFrame((elapsed) => {
    const progress = Math.min(1, elapsed / duration);
    draw(progress);
    if (progress < 1) return true;
    done?.();
    return false;
  });
}
