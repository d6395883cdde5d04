import type { Prefs } from '../platform/prefs';
import { syncedPreferences } from '../preferences/definitions';
import { textOrNull } from '../records/json/values';
import { completedToursKey } from './completed-tours';
import { handedOnChoices, handedOnTexts } from './guest-texts';

/** In earlier versions everybody's texts lay in one place. Some of them name their owner. */
const named: readonly (readonly [key: string, field: string, place?: string])[] = [
  ['velunkora_home', 'ownerId'],
  ['velunkora_assessment_answers', 'owner', 'velunkora_draft assessment answers'],
  [handedOnTexts.translate, 'owner'],
];
const suffixed = /^(velunkora_(?:draft .+|ocr_history|dict_recent_searches)):([^: ]+)$/;

/** Its text is the learner who has answered. */
const answeredKey = 'velunkora_onboarding_answered';

/** The others were those of whoever was signed in. */
const unnamed: readonly string[] = [
  ...syncedPreferences.map(({ storageKey }) => storageKey),
  ...Object.values(handedOnChoices),
  completedToursKey,
  'velunkora_goal_celebrated_on',
  'velunkora_last_seen_level',
  'velunkora_last_seen_streak_milestone',
];

/** Gives each learner what is theirs. Does nothing where an earlier version has never been. */
export function keepApart(prefs: Prefs, learner: string | null): void {
  const give = (key: string, owner: string, place = key) => {
    const text = prefs.read(key);
    if (text !== null && prefs.of(owner).write(place, text)) prefs.remove(key);
  };
  const last = textOrNull(prefs.readJson('velunkora_home')?.ownerId);
  if (last !== null && last === learner) for (const key of unnamed) give(key, last);
  const answered = prefs.read(answeredKey);
  if (answered !== null) give(answeredKey, answered);
  for (const [key, field, place] of named) {
    const owner = textOrNull(prefs.readJson(key)?.[field]);
    if (owner !== null) give(key, owner, place);
  }
  for (const key of prefs.keys) {
    const [, place, owner] = suffixed.exec(key) ?? [];
    if (place && owner) give(key, owner, place);
  }
}
