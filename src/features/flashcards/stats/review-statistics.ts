import { CardKind, cardKinds } from '../../../core/models/card-kinds';
import { enumeration } from '../../../core/records/enumeration';
import {
  droppingReader,
  lenientReader,
  listOf,
  needed,
  or,
} from '../../../core/records/json/readers';
import {
  dateOrNull,
  intOrNull,
  intOrZero,
  readOptionalDouble,
  trimmedOrNull,
} from '../../../core/records/json/values';
import { int, list, optional, real, text, time, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import type { Time } from '../../../core/records/time';
import { MasteryBand } from './mastery-bands';

export const MasteryPointType = enumeration('MasteryPointType', [
  'kanji',
  'vocab',
  'grammar',
  'unknown',
]);
export type MasteryPointType = OneOf<typeof MasteryPointType>;

/** How many reviews were recalled, in percent. */
export class RetentionRates extends record('RetentionRates', {
  d7: optional(real),
  d30: optional(real),
  all: optional(real),
}) {}

/** Dates are midnight UTC of the learner's calendar date. */
export class HeatmapDay extends record('HeatmapDay', { date: time, count: int }) {}
export class ForecastDay extends record('ForecastDay', { date: time, due: int }) {}
export class IntervalBucket extends record('IntervalBucket', { bucket: text, count: int }) {}

export class StatsTotals extends record('StatsTotals', {
  /** Of all kinds. */
  cards: int,
  new: int,
  learning: int,
  review: int,
  suspended: int,
  buried: int,
  leeches: int,
  mastered: int,
}) {}

export class FlashcardStats extends record('FlashcardStats', {
  retention: RetentionRates,
  heatmap: list(HeatmapDay),
  forecast: list(ForecastDay),
  intervals: list(IntervalBucket),
  totals: StatsTotals,
  /** Days in a row with XP: the server knows which of them a freeze has saved. Null where it does not say. */
  streak: optional(int),
}) {
  get isEmpty(): boolean {
    return this.heatmap.length + this.forecast.length + this.totals.cards === 0;
  }
}

export class MasterySummary extends record('MasterySummary', {
  struggling: int,
  learning: int,
  familiar: int,
  mastered: int,
  total: int,
}) {}

/** One word, kanji or grammar point, and how surely it is known. */
export class MasteryPoint extends record('MasteryPoint', {
  pointType: MasteryPointType,
  /** As in vocab:食べる. */
  pointKey: text,
  band: MasteryBand,
  attempts: int,
  correct: int,
  lastSeenAt: optional(time),
}) {}

export class SyllabusMastery extends record('SyllabusMastery', {
  summary: MasterySummary,
  points: list(MasteryPoint),
}) {
  get isEmpty(): boolean {
    return this.summary.total + this.points.length === 0;
  }
}

/** A date without its time of day, if it has one. */
export function parseStatsDate(value: unknown): Time | null {
  const parts = typeof value === 'string' ? value.split('-') : [];
  const [year, month, day] = parts.map((part) => intOrNull(part.split('T')[0]));
  if (year == null || month == null || day == null) return null;
  const date = Date.UTC(year, month - 1, day);
  return Number.isNaN(date) ? null : date;
}

const count = or(intOrNull, 0);

export const readFlashcardStats = lenientReader(FlashcardStats, {
  retention: lenientReader(RetentionRates, {
    d7: readOptionalDouble,
    d30: readOptionalDouble,
    all: readOptionalDouble,
  }),
  heatmap: listOf(droppingReader(HeatmapDay, { date: needed(parseStatsDate), count })),
  forecast: listOf(droppingReader(ForecastDay, { date: needed(parseStatsDate), due: count })),
  intervals: listOf(droppingReader(IntervalBucket, { bucket: needed(trimmedOrNull), count })),
  totals: lenientReader(StatsTotals, {
    cards: (_, _key, json) =>
      CardKind.members.reduce((sum, kind) => sum + intOrZero(json[cardKinds[kind].deck]), 0),
    new: count,
    learning: count,
    review: count,
    suspended: count,
    buried: count,
    leeches: count,
    mastered: count,
  }),
  streak: intOrNull,
});

export const readSyllabusMastery = lenientReader(SyllabusMastery, {
  summary: lenientReader(MasterySummary, {
    struggling: count,
    learning: count,
    familiar: count,
    mastered: count,
    total: count,
  }),
  points: listOf(
    droppingReader(MasteryPoint, {
      pointType: MasteryPointType.fromWire,
      pointKey: needed(trimmedOrNull),
      band: MasteryBand.fromWire,
      attempts: count,
      correct: count,
      lastSeenAt: dateOrNull,
    }),
  ),
});
