import { intOrNull, mapOrEmpty } from '../../src/core/records/json/values';
import { textOf, type Json } from './reply';
import type { Learner, World } from './world';

/**
 * What a request has chosen, without what its device has chosen anew since: an older choice may arrive
 * late. Of several devices the one that is heard last counts. `about` tells apart what has the same names.
 */
export function newestOf(world: World, learner: Learner, request: Json, about = ''): Json {
  const { clientMutationId: _, chosenOn, chosenAt, ...choice } = request;
  const newest = world.part<Record<string, number>>(learner, 'choices', () => ({}));
  const isNewer = ([name]: [string, unknown]): boolean => {
    const at = intOrNull(mapOrEmpty(chosenAt)[name]);
    const place = `${textOf(chosenOn)} ${about}${name}`;
    if (at === null) return true;
    if (at <= (newest[place] ?? 0)) return false;
    newest[place] = at;
    return true;
  };
  return Object.fromEntries(Object.entries(choice).filter(isNewer));
}
