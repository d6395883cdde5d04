import { isCollected } from '../../../src/core/models/flashcards';
import {
  localDateOf,
  startOfNextLocalDay,
  statsZoneOrUtc,
  type DayZone,
} from '../../../src/core/records/day-zone';
import { isoText, parseTime, type Time } from '../../../src/core/records/time';
import { byOwnDeck } from '../../../src/features/flashcards/data/review-decks';
import type {
  FlashcardStats,
  ForecastDay,
  HeatmapDay,
  IntervalBucket,
  StatsTotals,
  SyllabusMastery,
} from '../../../src/features/flashcards/stats/review-statistics';
import { signedIn } from '../../shared/learners';
import { localeOf, numberOf, ok, textOf, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import type { Learner } from '../../shared/world';
import { cardsToCount, dueOf, type Card } from '../../study/cards';
import { Study } from '../../study/study';
import { masteryOf } from './mastery';

const day = 86_400_000;

/** What has become of a learner's reviews. */
export function reviewStats(routes: Routes): void {
  routes.get(
    '/api/flashcard/stats',
    signedIn((context, learner) => {
      const days = numberOf(context, 'days', 91);
      const zone = statsZoneOrUtc(learner.settings.timezone);
      return ok<FlashcardStats>(context, statisticsOf(studyOf(context, learner), zone, days));
    }),
  );
  routes.get(
    '/api/user/mastery/points',
    signedIn((context, learner) => {
      const limit = numberOf(context, 'limit', 30);
      return ok<SyllabusMastery>(
        context,
        masteryOf(studyOf(context, learner), limit, localeOf(context)),
      );
    }),
  );
}

const studyOf = (context: RouteContext, learner: Learner) =>
  new Study(context.get('world'), learner);

function statisticsOf(study: Study, zone: DayZone, days: number): Told<FlashcardStats> {
  const now = Date.now();
  const cards = cardsToCount(study);
  const collected = cards.filter(({ data }) => isCollected(data));
  const dateOf = datesIn(zone);
  const since = isoText(now - days * day);
  const [all, d30, d7] = retentionsSince(study, [0, now - 30 * day, now - 7 * day]);
  const reviewed = study.reviews.filter(({ occurredAt }) => occurredAt >= since);
  return {
    retention: { d7, d30, all },
    heatmap: Array.from(
      tally(reviewed.map((one) => dateOf(one.occurredAt))),
      ([date, count]): Told<HeatmapDay> => ({ date, count }),
    ),
    forecast: forecastOf(cards, localDateOf(now, zone), dateOf),
    intervals: intervalsOf(collected),
    streak: study.progress.streak.current,
    totals: totalsOf(collected, isoText(now)),
  };
}

const dateText = (date: Time) => isoText(date).slice(0, 10);

/** Gives the learner's date at a time. The calendar is asked once for each day, as that is slow. */
function datesIn(zone: DayZone): (time: string) => string {
  const dateAt = (time: Time) => dateText(localDateOf(time, zone));
  const days = new Map<string, { midnight: string; before: string; after: string }>();
  return (time) => {
    const name = time.slice(0, 10);
    let found = days.get(name);
    if (!found) {
      const start = parseTime(`${name}T00:00Z`) ?? 0;
      const midnight = startOfNextLocalDay(start, zone);
      found = { midnight: isoText(midnight), before: dateAt(start), after: dateAt(midnight) };
      days.set(name, found);
    }
    return time < found.midnight ? found.before : found.after;
  };
}

/** The cards due on each of thirty days. What was due before today still is. Empty before the first review. */
function forecastOf(
  cards: readonly Card[],
  today: Time,
  dateOf: (time: string) => string,
): readonly Told<ForecastDay>[] {
  const dates = Array.from({ length: 30 }, (_, index) => dateText(today + index * day));
  const [first = ''] = dates;
  const active = cards.filter(({ data }) => data.state !== 'new' && data.suspendedAt === null);
  const due = tally(
    active.map((card) => dateOf(dueOf(card))).map((at) => (at < first ? first : at)),
  );
  if (active.length === 0) return [];
  return dates.map((date): Told<ForecastDay> => ({ date, due: due.get(date) ?? 0 }));
}

/** How many of the reviews of known cards were no "again", in percent. */
export const retentionSince = (study: Study, since: Time): number | null =>
  retentionsSince(study, [since])[0] ?? null;

/** For several times, the earliest first, in one go: after years there are hundreds of thousands of reviews. */
function retentionsSince({ reviews }: Study, times: readonly Time[]): readonly (number | null)[] {
  const counts = times.map((time) => ({ since: isoText(time), all: 0, recalled: 0 }));
  for (const { occurredAt, mode, before, grade } of reviews) {
    if (mode === 'cram' || (before !== null && before.state !== 'review')) continue;
    for (const count of counts) {
      if (occurredAt < count.since) break;
      count.all += 1;
      if (grade !== 'again') count.recalled += 1;
    }
  }
  return counts.map(({ all, recalled }) => (all === 0 ? null : (recalled / all) * 100));
}

function tally(texts: readonly string[]): ReadonlyMap<string, number> {
  const counts = new Map<string, number>();
  for (const text of texts) counts.set(text, (counts.get(text) ?? 0) + 1);
  return new Map(Array.from(counts).sort(([a], [b]) => (a < b ? -1 : 1)));
}

const buckets = [
  ['1-3', 1, 3],
  ['4-7', 4, 7],
  ['8-14', 8, 14],
  ['15-30', 15, 30],
  ['31-90', 31, 90],
  ['91+', 91, Infinity],
] as const;

/** For how many days the cards rest that are known. */
function intervalsOf(cards: readonly Card[]) {
  const days = cards
    .filter(({ data }) => data.state === 'review')
    .map(({ data }) => Math.round(Number(data.intervalDays)));
  return buckets.map(([bucket, least, most]): Told<IntervalBucket> => ({
    bucket,
    count: days.filter((one) => least <= one && one <= most).length,
  }));
}

function totalsOf(cards: readonly Card[], now: string): Told<StatsTotals> {
  const count = (has: (card: Card) => boolean) => cards.filter(has).length;
  const inState = (...states: string[]) => count(({ data }) => states.includes(textOf(data.state)));
  return {
    ...byOwnDeck((wanted) => count(({ kind }) => kind === wanted)),
    new: inState('new'),
    learning: inState('learning', 'relearning'),
    review: inState('review'),
    suspended: count(({ data }) => data.suspendedAt !== null),
    buried: count(({ data }) => textOf(data.buriedUntil) > now),
    leeches: count(({ data }) => data.leechAt !== null),
    mastered: count(({ data }) => data.masteredAt !== null),
  };
}
