/*
 * Defines the records of the daily claim and the lenient readers that build them from JSON. A
 * field that is missing or of the wrong kind gets a fallback, so a reply with gaps still gives a
 * whole record. The day holds its pack and the pack its cards, and the getters of the day work out
 * from these what can be done next. An answer comes back as a result of its own, which the state
 * then folds into the card and the day.
 */
import { JlptLevel } from '../../../core/models/jlpt-level';
import { enumeration } from '../../../core/records/enumeration';
import { clamped, ifPresent, lenientReader, listOf, or } from '../../../core/records/json/readers';
import {
  dateOrNull,
  isTrue,
  readJsonDoubleOrZero,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
} from '../../../core/records/json/values';
import {
  flag,
  ignored,
  int,
  list,
  optional,
  real,
  text,
  time,
  type OneOf,
} from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';

export const CardRarity = enumeration('CardRarity', ['common', 'uncommon', 'rare']);
export type CardRarity = OneOf<typeof CardRarity>;

/**
 * Only a sealed card can be answered. The other two are final: claimed after a right choice,
 * revealed once the tries are used up.
 */
export const CardStatus = enumeration('CardStatus', ['sealed', 'claimed', 'revealed']);
export type CardStatus = OneOf<typeof CardStatus>;

/**
 * The sense id is what an answer names and what is hashed against the token of the card; the texts
 * are for reading only.
 */
export class ClaimChoice extends record('ClaimChoice', {
  senseId: int,
  text,
  subtext: optional(text),
}) {}

/** A word of the pack. What never changes about it takes no part in equality. */
export class ClaimCard extends record('ClaimCard', {
  cardId: int,
  wordId: ignored(int),
  expression: ignored(text),
  kana: ignored(optional(text)),
  romaji: ignored(optional(text)),
  jlptLevel: ignored(optional(JlptLevel)),
  rarity: ignored(CardRarity),
  status: CardStatus,
  wrongAttempts: int,
  nonce: text,
  /** The hash of the right choice; empty where only the server can judge. */
  correctToken: ignored(text),
  choices: ignored(list(ClaimChoice)),
  /** Known once the card is settled. */
  meaning: optional(text),
}) {}

/**
 * Equality looks at the id, the cards and the completion, so a pack that differs only in seq, size
 * or xpEarned counts as the same.
 */
class DailyPack extends record('DailyPack', {
  packId: int,
  seq: ignored(int),
  size: ignored(int),
  cards: list(ClaimCard),
  completedAt: optional(time),
  /** By its settled cards. Null where the server does not say. */
  xpEarned: ignored(optional(int)),
}) {}

export class ClaimedWord extends record('ClaimedWord', {
  wordId: int,
  expression: ignored(text),
  meaning: text,
  rarity: ignored(CardRarity),
}) {}

/** How the day stands. */
export class DailyClaimToday extends record('DailyClaimToday', {
  nextResetAt: time,
  quota: int,
  claimedToday: int,
  remaining: int,
  /** The collection holds every word at the levels open to the learner. */
  exhausted: flag,
  pack: optional(DailyPack),
  claimedWords: list(ClaimedWord),
}) {
  /**
   * Without a pack this is 0, so the getters below treat no pack and a fully settled one alike.
   */
  get sealedCount(): number {
    return this.pack?.cards.filter(({ status }) => status === 'sealed').length ?? 0;
  }
  get hasOpenCards(): boolean {
    return this.sealedCount > 0;
  }
  /**
   * With no card open, exactly one of three holds: the collection is exhausted, a new pack can be
   * opened, or the day is done. For a collection that is not exhausted, remaining decides: 5
   * allows a pack, 0 ends the day.
   */
  get canOpenNewPack(): boolean {
    return !this.exhausted && !this.hasOpenCards && this.remaining > 0;
  }
  get doneForToday(): boolean {
    return !this.exhausted && !this.hasOpenCards && this.remaining <= 0;
  }
}

/**
 * How a settled card ended. Status and meaning are copied onto the card, and the rest goes into
 * the state of the session.
 */
export class CardResolution extends record('CardResolution', {
  status: CardStatus,
  correctSenseId: int,
  meaning: text,
  xpEarned: int,
  /** New in the collection. */
  collected: flag,
}) {}

class ClaimStreak extends record('ClaimStreak', { current: int, longest: int }) {}

/**
 * The bonus is not part of the xpEarned of the last card; whoever sums up a pack has to add both.
 */
export class PackCompletion extends record('PackCompletion', {
  bonusXp: int,
  /** From 0 to 1. */
  accuracy: real,
  streak: ClaimStreak,
}) {}

/**
 * Whether a card is finished is told by resolved, not by correct: a first wrong choice has correct
 * false and resolved null, and the card stays open.
 */
export class ClaimAnswerResult extends record('ClaimAnswerResult', {
  correct: flag,
  /** Null while the card has an attempt left. */
  resolved: optional(CardResolution),
  /** Comes with the last card. */
  packComplete: optional(PackCompletion),
}) {}

const orEmpty = or(stringOrNull, '');
/**
 * Keeps the id a number where the reply has none.
 */
const idOrNone = or(readJsonInt, -1);
const rarity = (value: unknown) => CardRarity.fromWire(value) ?? 'common';
/**
 * Unknown words fall back to sealed, so a card is not taken for settled unless the reply says so
 * in a known word. The match is exact, capitals included.
 */
const status = (value: unknown) => CardStatus.fromWire(value) ?? 'sealed';

const readCard = lenientReader(ClaimCard, {
  cardId: idOrNone,
  wordId: idOrNone,
  expression: orEmpty,
  kana: stringOrNull,
  romaji: stringOrNull,
  // Wrapped so that fromWire gets the value alone; readers are called with more arguments, as the
  // one for size shows.
  jlptLevel: (value) => JlptLevel.fromWire(value),
  rarity,
  status,
  wrongAttempts: readJsonIntOrZero,
  nonce: orEmpty,
  correctToken: orEmpty,
  choices: listOf(
    lenientReader(ClaimChoice, { senseId: idOrNone, text: orEmpty, subtext: stringOrNull }),
  ),
  meaning: stringOrNull,
});

/**
 * A missing xpEarned stays null and does not become 0. The session takes 0 for a known sum and
 * would then show too little for a pack that was begun earlier.
 */
const readPack = lenientReader(DailyPack, {
  packId: idOrNone,
  seq: or(readJsonInt, 1),
  // The third argument is the raw pack, whose cards may be anything, hence the check for an array.
  // Without a size, a pack with 3 cards gets size 3, and one without a list gets 0.
  size: (value, _, { cards }) => readJsonInt(value) ?? (Array.isArray(cards) ? cards.length : 0),
  cards: listOf(readCard),
  completedAt: dateOrNull,
  xpEarned: readJsonInt,
});

/** Where the reply does not say when the day ends, it is the next midnight UTC. */
export const dailyClaimTodayReader = (now: Time) =>
  lenientReader(DailyClaimToday, {
    nextResetAt: or(dateOrNull, utcDayWindow(now).end),
    quota: readJsonIntOrZero,
    claimedToday: readJsonIntOrZero,
    remaining: readJsonIntOrZero,
    exhausted: isTrue,
    pack: ifPresent(readPack),
    claimedWords: listOf(
      lenientReader(ClaimedWord, {
        wordId: idOrNone,
        expression: orEmpty,
        meaning: orEmpty,
        rarity,
      }),
    ),
  });

/**
 * Absent parts become null, which carries meaning here: no resolved means another try, and no
 * packComplete means the pack goes on. Accuracy is held between 0 and 1, so 1.2 reads as 1.
 */
export const readClaimAnswerResult = lenientReader(ClaimAnswerResult, {
  correct: isTrue,
  resolved: ifPresent(
    lenientReader(CardResolution, {
      status,
      correctSenseId: idOrNone,
      meaning: orEmpty,
      xpEarned: readJsonIntOrZero,
      collected: isTrue,
    }),
  ),
  packComplete: ifPresent(
    lenientReader(PackCompletion, {
      bonusXp: readJsonIntOrZero,
      accuracy: clamped(readJsonDoubleOrZero, 0, 1),
      streak: lenientReader(ClaimStreak, {
        current: readJsonIntOrZero,
        longest: readJsonIntOrZero,
      }),
    }),
  ),
});
