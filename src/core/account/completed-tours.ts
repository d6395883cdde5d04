import type { Prefs } from '../platform/prefs';

export const completedToursKey = 'velunkora_completed_tours';

/** Guided tours with the time when they were completed; an empty one for those to be shown again. */
type Tours = ReadonlyMap<string, string>;

/** What this device knows of its learner's tours. */
export function readCompletedTours(prefs: Prefs): Tours {
  const tours = Object.entries(prefs.readJson(completedToursKey) ?? {});
  return new Map(tours.filter((tour): tour is [string, string] => typeof tour[1] === 'string'));
}

/** The account comes first, but for what it has not heard yet: which tours are to be shown again. */
export function mergeCompletedTours(own: Tours, onAccount: Tours): Tours {
  const known = [...onAccount].filter(([id, at]) => at !== '' && own.get(id) !== '');
  const merged = new Map([...own, ...known]);
  return new Map([...merged].filter(([id, at]) => id !== '' && (at !== '' || onAccount.has(id))));
}

export const keepCompletedTours = (prefs: Prefs, tours: Tours): void =>
  void prefs.writeJson(completedToursKey, Object.fromEntries(tours));

export const forgetCompletedTours = (prefs: Prefs): void => prefs.remove(completedToursKey);
