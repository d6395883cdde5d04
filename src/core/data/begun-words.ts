import { provider } from '../account/provider';
import { isCollected } from '../models/flashcards';
import { ownPrefs, type Prefs } from '../platform/prefs';
import { readJsonListOf } from '../records/json/readers';
import { textOrNull } from '../records/json/values';
import type { Time } from '../records/time';
import { utcDayWindow } from '../records/utc-day';
import type { CardRow } from './tables/schema';

const key = 'velunkora_begun_words';

/**
 * The words that came into the collection by today's reviews on this device. A card that was graded no longer
 * tells whether it had been begun on another one.
 */
export class BegunWords {
  constructor(private readonly own: Prefs) {}

  /** The keys of their cards. */
  on(day: Time): readonly string[] {
    const noted = this.own.readJson(key);
    return noted?.day === day ? readJsonListOf(noted.keys, textOrNull) : [];
  }

  /** `card` is as it was before the review. */
  note(card: CardRow, reviewedAt: Time): void {
    if (card.direction !== 'jp_to_en' || isCollected(card)) return;
    const { start: day } = utcDayWindow(reviewedAt);
    this.own.writeJson(key, { day, keys: [...this.on(day), card.entityKey] });
  }
}

export const begunWordsProvider = provider(
  'begunWordsProvider',
  (ref) => new BegunWords(ref.watch(ownPrefs)),
);
