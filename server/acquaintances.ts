import type { Learner, World } from './world';

interface Block {
  readonly id: string;
  readonly userId: string;
  readonly createdAt: string;
}

/** Whom a learner has shut out. */
export const blocksOf = (world: World, learner: Learner): Block[] =>
  world.part(learner, 'blocks', () => []);

/** Neither sees the other then, whoever of them has blocked. */
export const areApart = (world: World, one: Learner, other: Learner): boolean =>
  blocksOf(world, one).some(({ userId }) => userId === other.id) ||
  blocksOf(world, other).some(({ userId }) => userId === one.id);
