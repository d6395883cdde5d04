import { outboxProvider, syncEngineProvider } from '../../../core/data/sync/providers';
import { cardChanges } from '../../../core/models/card-kinds';
import { clockProvider } from '../../../core/platform/clock';
import { inTime } from '../../../core/platform/in-time';
import { isOffline } from '../../../core/platform/online';
import { localDateOf, type DayZone } from '../../../core/records/day-zone';
import type { Time } from '../../../core/records/time';
import type { Ref } from '../../../core/state/ref';
import { ownStreak, studyDays } from '../../home/data/own-streak';
import { HeatmapDay } from './review-statistics';

/** What this device knows of reviews, and the server does not. */
export interface OwnReviews {
  readonly times: readonly Time[];
  /** Null where the server can be asked for it. */
  readonly streak: number | null;
}

/** Sends first what can be sent, so that the server's next answer counts it, and not this device as well. */
export async function findOwnReviews(ref: Pick<Ref, 'read'>): Promise<OwnReviews> {
  const engine = ref.read(syncEngineProvider);
  const sending = engine?.pushOutbox().then(() => engine.pushed());
  await inTime(
    ref.read(clockProvider),
    Promise.resolve(sending).catch(() => {}),
  );
  const waiting = await ref.read(outboxProvider).waiting(...cardChanges);
  const days = ref.read(isOffline) ? await studyDays(ref).catch(() => null) : null;
  return {
    times: waiting.map(({ createdAt }) => createdAt),
    streak: (days && ownStreak(ref, days)?.streak.currentStreak) ?? null,
  };
}

/** Each on the learner's own date. */
export function heatmapWith(
  told: readonly HeatmapDay[],
  times: readonly Time[],
  zone: DayZone,
): readonly HeatmapDay[] {
  const counts = new Map(told.map(({ date, count }) => [date, count]));
  for (const time of times) {
    const date = localDateOf(time, zone);
    counts.set(date, (counts.get(date) ?? 0) + 1);
  }
  return Array.from(counts, ([date, count]) => new HeatmapDay({ date, count }));
}
