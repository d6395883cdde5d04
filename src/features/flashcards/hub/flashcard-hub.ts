import { ReviewDeck } from '../../../core/models/card-kinds';
import { lenientReader, or } from '../../../core/records/json/readers';
import {
  dateOrNull,
  intOrNull,
  isTrue,
  mapOrEmpty,
  type JsonObject,
} from '../../../core/records/json/values';
import { flag, initial, int, map, optional, set, time } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import { both } from '../../../core/text/language';
import { decks } from '../data/review-decks';
import { NewCardAllowance } from '../types';

export class DeckCounts extends record('DeckCounts', { due: int, newAvailable: int, total: int }) {}

/** What there is to study. */
export class FlashcardHub extends record('FlashcardHub', {
  decks: initial(map(ReviewDeck, DeckCounts), new Map()),
  /** Of words and kana. */
  newCardAllowance: optional(NewCardAllowance),
  grammarAllowance: optional(NewCardAllowance),
  /** How many new cards a day the learner has chosen. After lessons there are more. */
  pace: optional(int),
  nextDueAt: optional(time),
  reverseEnabled: initial(flag, false),
  mastered: optional(int),
  leeches: optional(int),
  reviewsLast7Days: optional(int),
  /** Their cards have not reached this device, and the server does not tell of them. */
  missing: initial(set(ReviewDeck), new Set<ReviewDeck>()),
}) {}

export const missingCards = {
  title: both("Your cards haven't arrived yet", 'Kartumu belum sampai di sini'),
  offline: both(
    "Go online once and they'll stay on this device.",
    'Sambungkan ke internet sekali, setelah itu kartunya tersimpan di perangkat ini.',
  ),
  online: both(
    "Velunkora couldn't send them. Try again in a moment.",
    'Velunkora belum bisa mengirimnya. Coba beberapa saat lagi.',
  ),
};

export function readFlashcardHub(data: unknown, now: Time): FlashcardHub {
  const json = mapOrEmpty(data);
  const decks = mapOrEmpty(json.decks);
  const queue = mapOrEmpty(json.queue);
  const { mastered, leeches, reviewsLast7Days } = mapOrEmpty(json.stats);
  const isSilent = Object.keys({ ...decks, ...queue }).length === 0;
  return new FlashcardHub({
    decks: readDecks(decks),
    newCardAllowance: isSilent ? null : readAllowance(queue, now),
    pace: intOrNull(queue.pace) ?? intOrNull(queue.newPerDay),
    nextDueAt: dateOrNull(queue.nextDueAt),
    reverseEnabled: isTrue(queue.reverseEnabled),
    mastered: intOrNull(mastered),
    leeches: intOrNull(leeches),
    reviewsLast7Days: intOrNull(reviewsLast7Days),
  });
}

const countOrZero = or(intOrNull, 0);

const readDeckCounts = lenientReader(DeckCounts, {
  due: countOrZero,
  newAvailable: countOrZero,
  total: countOrZero,
});

/** Only those that it speaks of: the device counts the others itself. */
function readDecks(json: JsonObject): ReadonlyMap<ReviewDeck, DeckCounts> {
  const told = decks.filter((deck) => deck in json);
  return new Map(told.map((deck) => [deck, readDeckCounts(json[deck])]));
}

const readAllowance = ({ newPerDay, newRemainingToday }: JsonObject, now: Time) =>
  allowanceAt(now, intOrNull(newPerDay) ?? 0, intOrNull(newRemainingToday) ?? 0);

export const allowanceAt = (now: Time, perDay: number, remainingToday: number): NewCardAllowance =>
  new NewCardAllowance({ perDay, remainingToday, resetsAt: utcDayWindow(now).end });

/** A hub with what another one has counted. */
export const withCountsOf = (
  { decks, newCardAllowance, grammarAllowance, nextDueAt }: FlashcardHub,
  hub: FlashcardHub,
): FlashcardHub => hub.copy({ decks, newCardAllowance, grammarAllowance, nextDueAt });

/** The due cards of all decks that are switched on. */
export function totalDueCount({ decks, reverseEnabled }: FlashcardHub): number {
  const counted = [...decks].filter(([deck]) => deck !== 'reverse' || reverseEnabled);
  return counted.reduce((sum, [, { due }]) => sum + due, 0);
}

/** When the next card is due; null where new ones come before it. */
export function nextReviewOf({ nextDueAt, newCardAllowance }: FlashcardHub): Time | null {
  const newAt = newCardAllowance?.remainingToday === 0 ? newCardAllowance.resetsAt : Infinity;
  return nextDueAt !== null && nextDueAt <= newAt ? nextDueAt : null;
}

/** When more can be studied than now: with the next day, or with the next card where none is left. */
export function nextNewsOf(hub: FlashcardHub): Time {
  const nextDueAt = totalDueCount(hub) === 0 ? hub.nextDueAt : null;
  return Math.min(nextDueAt ?? Infinity, hub.newCardAllowance?.resetsAt ?? Infinity);
}
