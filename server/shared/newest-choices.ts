import { readChoiceId } from '../../src/core/account/choice-id';
import { textOf, type Json } from './reply';
import type { Learner, World } from './world';

/** Whether the learner has chosen anew about the same thing, which `name` tells, and that was heard before. */
export const isOvertaken = (world: World, learner: Learner, request: Json, name: string): boolean =>
  name in request &&
  !(name in newestOf(world, learner, request, `${name} ${String(request[name])} `));

/**
 * What a request has chosen, without what its device has chosen anew since: an older choice may arrive
 * late. Of several devices the one that is heard last counts. `about` tells apart what has the same names.
 */
export function newestOf(world: World, learner: Learner, request: Json, about = ''): Json {
  const { clientMutationId, ...choice } = request;
  const { device, times } = readChoiceId(textOf(clientMutationId));
  const newest = world.part<Record<string, number>>(learner, 'choices', () => ({}));
  const isNewer = ([name]: [string, unknown]): boolean => {
    const at = times[name];
    const place = `${device} ${about}${name}`;
    if (at === undefined) return true;
    if (at <= (newest[place] ?? 0)) return false;
    newest[place] = at;
    return true;
  };
  return Object.fromEntries(Object.entries(choice).filter(isNewer));
}
