import { provider } from '../../account/provider';
import { cardChanges } from '../../models/card-kinds';
import { ownPrefs, type Prefs } from '../../platform/prefs';
import type { Time } from '../../records/time';
import type { OutboxEntry } from '../tables/schema';
import { readPayload } from './push-protocol';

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
export function bringsXp(change: Pick<OutboxEntry, 'kind' | 'payload'>): boolean {
  const { mode, isRepeated } = readPayload(change) ?? {};
  return workKinds.includes(change.kind) && mode !== 'cram' && isRepeated !== true;
}

const key = 'velunkora_sent_work';

/**
 * The days of work that has left this device, until the server has told of them: the line may last for the
 * one and not for the other.
 */
export class SentWork {
  constructor(private readonly own: Prefs) {}

  get days(): readonly Time[] {
    return Object.keys(this.sent).map(Number);
  }

  note(days: readonly Time[], now: Time): void {
    if (days.length === 0) return;
    this.own.writeJson(key, { ...this.sent, ...Object.fromEntries(days.map((day) => [day, now])) });
  }

  /** What had arrived by then is among the figures that the server has told. */
  forget(until: Time): void {
    const later = Object.entries(this.sent).filter(([, at]) => Number(at) > until);
    if (later.length > 0) this.own.writeJson(key, Object.fromEntries(later));
    else this.own.remove(key);
  }

  private get sent() {
    return this.own.readJson(key) ?? {};
  }
}

export const sentWorkProvider = provider(
  'sentWorkProvider',
  (ref) => new SentWork(ref.watch(ownPrefs)),
);
