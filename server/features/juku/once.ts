import { textOf, type Json } from '../../shared/reply';
import type { Learner, World } from '../../shared/world';

/** A request that is repeated because its answer was lost gets what the first one has made. */
export async function once(
  world: World,
  learner: Learner,
  { clientMutationId }: Json,
  make: () => Json | Promise<Json>,
): Promise<Json> {
  const id = textOf(clientMutationId);
  const made = world.part<Record<string, Json>>(learner, 'madeInClasses', () => ({}));
  const before = made[id];
  if (before) return before;
  const result = await make();
  if (id) made[id] = result;
  return result;
}
