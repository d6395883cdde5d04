import { textOf, type Json } from './reply';
import { Study } from './study';
import type { Learner, World } from './world';

/** A request that is repeated because its answer was lost gets what the first one has made. */
export const once = <T>(
  world: World,
  learner: Learner,
  { clientMutationId }: Json,
  make: () => T,
): T => new Study(world, learner).once(textOf(clientMutationId), make).answer;
