import type { Learner, World } from './world';

interface Kept {
  readonly bestScore: number;
  readonly attemptCount: number;
}

export interface Attempt extends Kept {
  readonly isNewBest: boolean;
  /** How much better than all before; only that brings XP. */
  readonly gain: number;
}

/** How well a learner has done each of the tasks of a feature. */
export class BestScores {
  private readonly kept: { [task: string]: Kept };

  constructor(world: World, learner: Learner, feature: string) {
    this.kept = world.part(learner, `best ${feature}`, () => ({}));
  }

  of(task: string): Kept | null {
    return Object.hasOwn(this.kept, task) ? (this.kept[task] ?? null) : null;
  }

  /** Each task with the best score. */
  get all(): readonly (readonly [task: string, bestScore: number])[] {
    return Object.entries(this.kept).map(([task, { bestScore }]) => [task, bestScore]);
  }

  /** The score is a share from 0 to 1. */
  add(task: string, score: number): Attempt {
    const before = this.of(task);
    const gain = Math.max(score - (before?.bestScore ?? 0), 0);
    const kept = {
      bestScore: Math.max(score, before?.bestScore ?? 0),
      attemptCount: (before?.attemptCount ?? 0) + 1,
    };
    this.kept[task] = kept;
    return { ...kept, isNewBest: gain > 0, gain };
  }
}
