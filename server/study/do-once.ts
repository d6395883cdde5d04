import { textOf, type Json } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import { Study } from './study';

/** A request that is repeated because its answer was lost gets what the first one has made. */
export const doOnce = <T>(
  world: World,
  learner: Learner,
  { clientMutationId }: Json,
  make: () => T,
): T => new Study(world, learner).once(textOf(clientMutationId), make).answer;
