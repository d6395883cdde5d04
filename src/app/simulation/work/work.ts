import type { Learner } from '../../../../server/shared/world';
import type { SimulatedDevice } from '../simulated-device';
import type { SimulatedWindow } from '../simulated-window';
import type { SimulatedWorld } from '../simulated-world';

/** Where something happens. */
export interface Scene {
  readonly world: SimulatedWorld;
  readonly device: SimulatedDevice;
  readonly window: SimulatedWindow;
}

/**
 * A kind of work. Whatever learners have done of it the server must have in the end: once, and of nobody
 * else. A new kind is a file beside this one and a line in `all-work.ts`.
 */
export interface Work {
  /** How often it is done, beside all else that happens. */
  readonly weight: number;
  /** Does some of it, through what the pages use, and tells the world what the learner knows of it. */
  do(scene: Scene): unknown;
  /** What the server has of it, by the marks that `do` has given. */
  found(world: SimulatedWorld, learner: Learner): readonly string[];
  /** What learners still do by hand when all is calm again: send what they find unsent. */
  finish?(scene: Scene): unknown;
  /** Lets go what the server was right to refuse. */
  letGo?(scene: Scene): unknown;
}
