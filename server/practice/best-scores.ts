import type { Time } from '../../src/core/records/time';
import type { Learner, World } from '../shared/world';

interface Kept {
  readonly bestScore: number;
  readonly attemptCount: number;
}

interface Stored extends Kept {
  /** The attempts that no later one has matched. Older files have none. */
  readonly unmatched?: readonly { readonly score: number; readonly at: Time }[];
}

interface Attempt extends Kept {
  readonly isNewBest: boolean;
  /** How much better than all before; only that brings XP. */
  readonly gain: number;
}

/** How well a learner has done each of the tasks of a feature. */
export class BestScores {
  private readonly kept: { [task: string]: Stored };

  constructor(world: World, learner: Learner, feature: string) {
    this.kept = world.part(learner, `best ${feature}`, () => ({}));
  }

  of(task: string): Kept | null {
    const found = this.find(task);
    return found && { bestScore: found.bestScore, attemptCount: found.attemptCount };
  }

  /** Each task with the best score. */
  get all(): readonly (readonly [task: string, bestScore: number])[] {
    return Object.entries(this.kept).map(([task, { bestScore }]) => [task, bestScore]);
  }

  /** The best attempt at each task since then. */
  since(start: Time) {
    return Object.entries(this.kept).flatMap(([task, { unmatched = [] }]) => {
      const best = unmatched.find(({ at }) => at >= start);
      return best ? [{ task, ...best }] : [];
    });
  }

  /** The score is a share from 0 to 1. */
  add(task: string, score: number, at = Date.now()): Attempt {
    const before = this.find(task);
    const gain = Math.max(score - (before?.bestScore ?? 0), 0);
    const kept = {
      bestScore: Math.max(score, before?.bestScore ?? 0),
      attemptCount: (before?.attemptCount ?? 0) + 1,
    };
    const better = before?.unmatched?.filter((one) => one.score > score) ?? [];
    this.kept[task] = { ...kept, unmatched: [...better, { score, at }] };
    return { ...kept, isNewBest: gain > 0, gain };
  }

  private find(task: string): Stored | null {
    return Object.hasOwn(this.kept, task) ? (this.kept[task] ?? null) : null;
  }
}
