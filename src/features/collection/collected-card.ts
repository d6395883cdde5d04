import { SrsStage } from '../../core/models/dictionary';
import { CardState } from '../../core/models/flashcards';
import { JlptLevel } from '../../core/models/jlpt-level';
import { wordLevel, wordText } from '../../core/models/word-summary';
import { from, lenientReader, listOf, or } from '../../core/records/json/readers';
import {
  dateOrNull,
  intOrZero,
  isTrue,
  mapOrEmpty,
  readOptionalDouble,
  textOrNull,
} from '../../core/records/json/values';
import { flag, int, list, optional, real, text, time } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import type { Time } from '../../core/records/time';

/** One meaning of a collected word. */
export class CollectionSense extends record('CollectionSense', {
  senseId: int,
  glossTexts: list(text),
}) {}

/** When a collected word comes up for review, and what keeps it from doing so. */
class CollectedCardSrs extends record('CollectedCardSrs', {
  state: CardState,
  stage: SrsStage,
  due: time,
  intervalDays: real,
  masteredAt: optional(time),
  leechAt: optional(time),
  suspendedAt: optional(time),
  buriedUntil: optional(time),
}) {
  get isPaused(): boolean {
    return this.suspendedAt !== null;
  }

  /** Off for today. */
  isBuried(now: Time): boolean {
    return !this.isPaused && this.buriedUntil !== null && this.buriedUntil > now;
  }

  /** New cards come up as the day's pace allows, whatever their date. */
  isScheduled(now: Time): boolean {
    return this.state !== 'new_' && !this.isPaused && !this.isBuried(now);
  }
}

/** A word that the learner has chosen to study. */
export class CollectedCard extends record('CollectedCard', {
  wordId: int,
  expression: text,
  kana: text,
  romaji: text,
  jlptLevel: JlptLevel,
  usuallyKana: flag,
  /** The dictionary has archived it. */
  wordRetired: flag,
  meanings: list(CollectionSense),
  unlockedCount: int,
  unlockedTotal: int,
  srs: CollectedCardSrs,
}) {}

/** `now` stands in for a time that the server left out. */
export const collectedCardReader = (now: Time) =>
  lenientReader(CollectedCard, {
    wordId: intOrZero,
    expression: wordText,
    kana: wordText,
    romaji: wordText,
    jlptLevel: wordLevel,
    usuallyKana: isTrue,
    wordRetired: isTrue,
    meanings: listOf(
      lenientReader(CollectionSense, { senseId: intOrZero, glossTexts: listOf(textOrNull) }),
    ),
    unlockedCount: from('unlocked', (unlocked) => intOrZero(mapOrEmpty(unlocked).count)),
    unlockedTotal: from('unlocked', (unlocked) => intOrZero(mapOrEmpty(unlocked).total)),
    srs: lenientReader(CollectedCardSrs, {
      state: or(CardState.fromWire, 'review'),
      stage: or(SrsStage.fromWire, 'new_'),
      due: or(dateOrNull, now),
      intervalDays: or(readOptionalDouble, 0),
      masteredAt: dateOrNull,
      leechAt: dateOrNull,
      suspendedAt: dateOrNull,
      buriedUntil: dateOrNull,
    }),
  });
