import { cardChanges } from '../../models/card-kinds';
import type { ApiClient } from '../../network/client';
import type { Time } from '../../records/time';
import { utcDayWindow } from '../../records/utc-day';
import type { OutboxEntry } from '../tables/schema';
import { knownOf, syncPushPath } from './push-protocol';

/**
 * The changes that bring XP, as a rule: a day on which one was made counts for the streak. A paper does so
 * only when it is passed for the first time, which is not known here.
 */
export const workKinds: readonly string[] = [
  ...cardChanges,
  'lesson.step',
  'draw.attempt',
  'quiz.submit',
  'wordPractice.submit',
  'reading.answers',
  'discovery.answer',
  'dailyClaim.answer',
];

/** Cards that were not due bring none, nor does a step that was done before. */
function bringsXp(change: OutboxEntry): boolean {
  const { mode, isRepeated } = knownOf(change);
  return workKinds.includes(change.kind) && mode !== 'cram' && isRepeated !== true;
}

/** The days on which they brought XP, by the server's clock. */
export const workDays = (changes: readonly OutboxEntry[], api: ApiClient): readonly Time[] =>
  changes.filter(bringsXp).map((change) => utcDayWindow(doneAt(change, api)).start);

/** By the server's clock. That one has dated the cards; all else is dated by the device's own. */
export const doneAt = ({ path, createdAt }: OutboxEntry, api: ApiClient): Time =>
  path === syncPushPath ? createdAt : api.serverTimeOf(createdAt);
