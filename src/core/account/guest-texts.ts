import { readTypedText } from '../models/typed-text';
import type { Prefs } from '../platform/prefs';
import { syncedPreferences } from '../preferences/definitions';
import { jsonObjectOrNull } from '../records/json/values';
import { completedToursKey, keepCompletedTours, readCompletedTours } from './completed-tours';

/** Choices of a guest that go with them. */
export const handedOnChoices = {
  learnTrack: 'velunkora_learn_track',
  translateFrom: 'velunkora_translate_source_lang',
} as const;

/** Texts that a guest has begun to type, by what they are about. */
export const handedOnTexts = {
  reading: 'velunkora_reading_drafts',
  translate: 'velunkora_translate_drafts',
} as const;

/** Whoever signs in next goes on where the guest was. All else stays with guests. */
export function handOnGuestTexts(prefs: Prefs, learner: string): void {
  const [guest, own] = [prefs.of(null), prefs.of(learner)];
  const choices = syncedPreferences.map(({ storageKey }) => storageKey);
  for (const key of [...choices, ...Object.values(handedOnChoices)]) {
    const chosen = guest.read(key);
    if (chosen !== null && own.write(key, chosen)) guest.remove(key);
  }
  const tours = readCompletedTours(guest);
  if (tours.size > 0) keepCompletedTours(own, new Map([...readCompletedTours(own), ...tours]));
  guest.remove(completedToursKey);
  for (const key of Object.values(handedOnTexts)) handOnTyped(guest, own, key);
}

/** What the learner has not finished is not written over: then the guest's text stays where it is. */
function handOnTyped(guest: Prefs, own: Prefs, key: string): void {
  const typed = Object.entries(guest.readJson(key) ?? {});
  if (typed.length === 0) return;
  const known = own.readJson(key) ?? {};
  const isFree = ([about]: [string, unknown]) => !readTypedText(known[about]).isUnfinished;
  const taken = typed.filter(isFree).map(([about, text]) => {
    return [about, { ...jsonObjectOrNull(known[about]), ...jsonObjectOrNull(text) }];
  });
  if (!own.writeJson(key, { ...known, ...Object.fromEntries(taken) })) return;
  const left = typed.filter((one) => !isFree(one));
  if (left.length === 0) guest.remove(key);
  else guest.writeJson(key, Object.fromEntries(left));
}
