import { textOf, type Json } from './reply';
import type { Learner, World } from './world';

type Made = Record<string, Json>;

/** What is being made just now, by where it will be kept. */
const underWay = new WeakMap<Made, Map<string, Promise<Json>>>();

/**
 * A request that is repeated because its answer was lost gets what the first one has made, also while
 * that is being made.
 */
export async function once(
  world: World,
  learner: Learner,
  { clientMutationId }: Json,
  make: () => Json | Promise<Json>,
): Promise<Json> {
  const id = textOf(clientMutationId);
  if (id === '') return make();
  const made = world.part<Made>(learner, 'made', () => ({}));
  const before = Object.hasOwn(made, id) && made[id];
  if (before) return before;
  const making = underWay.get(made) ?? new Map<string, Promise<Json>>();
  underWay.set(made, making);
  const result = making.get(id) ?? Promise.resolve(make());
  making.set(id, result);
  try {
    return (made[id] = await result);
  } finally {
    making.delete(id);
  }
}
