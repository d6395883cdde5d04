import type { Prefs } from '../platform/prefs';

export const completedToursKey = 'velunkora_completed_tours';

/** The guided tours that a learner has completed on this device, with the time. */
export function readCompletedTours(prefs: Prefs): ReadonlyMap<string, string> {
  const tours = Object.entries(prefs.readJson(completedToursKey) ?? {});
  return new Map(tours.filter((tour): tour is [string, string] => typeof tour[1] === 'string'));
}

export const keepCompletedTours = (prefs: Prefs, tours: ReadonlyMap<string, string>): void =>
  void prefs.writeJson(completedToursKey, Object.fromEntries(tours));

export const forgetCompletedTours = (prefs: Prefs): void => prefs.remove(completedToursKey);
